import { execute, type DocumentNode, type GraphQLFieldResolver, type GraphQLSchema } from 'graphql';
import type { JsonRecord } from '../wire/json';
import { notYours, unauthorized, writeErrors } from './errors';

export interface SubscriptionRules {
  schema: GraphQLSchema;
  /** Finds the value of each field in an answer. A test can leave some out (`World.sparse`). */
  fieldResolver: GraphQLFieldResolver<unknown, unknown>;
  mayHear: (field: string, userId: string | null, args: JsonRecord, event?: JsonRecord) => boolean;
}

export interface Subscriber {
  /** null if only the app's key was sent. */
  token: string | null;
  userId: string | null;
  document: DocumentNode;
  variables: JsonRecord;
  onData: (payload: object) => void;
  onEnd: (payload: object) => void;
}

interface Running extends Subscriber {
  field: string;
  args: JsonRecord;
}

/**
 * The running subscriptions. Each gets the events of the GraphQL field that it names, if they fit
 * its arguments.
 */
export class Subscriptions {
  readonly schema: GraphQLSchema;
  readonly fields: string[];
  private readonly running = new Set<Running>();

  constructor(
    readonly rules: SubscriptionRules,
    private readonly isGood: (token: string) => boolean,
  ) {
    this.schema = rules.schema;
    this.fields = Object.keys(this.schema.getSubscriptionType()?.getFields() ?? {});
  }

  /** Starts a subscription and returns a function that ends it, or null if it was refused. */
  start(subscriber: Subscriber): (() => void) | null {
    let field = '';
    let args: JsonRecord = {};
    const listen = (name: string) => (given: JsonRecord) => {
      if (given.userId !== undefined && given.userId !== subscriber.userId) throw notYours(name);
      if (!this.rules.mayHear(name, subscriber.userId, given)) throw notYours(name);
      field = name;
      args = given;
      return null;
    };
    const { errors } = run(
      this.rules,
      subscriber,
      Object.fromEntries(this.fields.map((name) => [name, listen(name)])),
    );
    if (errors) {
      subscriber.onEnd({ errors: writeErrors(errors) });
      return null;
    }
    const running = { ...subscriber, field, args };
    this.running.add(running);
    return () => this.running.delete(running);
  }

  publish(field: string, payload: JsonRecord) {
    this.endRefused();
    for (const one of this.running) {
      const fits = Object.entries(one.args).every(
        ([name, value]) => String(payload[name]) === String(value),
      );
      if (one.field === field && fits && this.rules.mayHear(field, one.userId, one.args, payload)) {
        one.onData(run(this.rules, one, { [field]: payload }));
      }
    }
  }

  /** Ends the subscriptions whose token has become invalid. */
  endRefused() {
    for (const one of this.running) {
      if (one.token === null || this.isGood(one.token)) continue;
      this.running.delete(one);
      one.onEnd(unauthorized);
    }
  }
}

function run(
  { schema, fieldResolver }: SubscriptionRules,
  { document, variables }: Subscriber,
  rootValue: JsonRecord,
) {
  const result = execute({ schema, fieldResolver, document, rootValue, variableValues: variables });
  // `execute` returns a promise only if a resolver returns one. Here, none does.
  return result as Exclude<typeof result, Promise<unknown>>;
}
