export const schema = /* GraphQL */ `
  extend type Query {
    GROUPgetMember: GROUPMember
  }

  extend type Mutation {
    GROUPcreateMember(
      input: GROUPCreateMemberInput!
      condition: GROUPModelMemberConditionInput
    ): GROUPMember
  }

  type GROUPMember {
    id: ID
    userName: String
    settings: AWSJSON
    groups: GROUPGroupMemberConnection
    createdAt: String
    updatedAt: String
  }
  type GROUPGroupMemberConnection {
    items: [GROUPGroupMember]
    nextToken: String
  }
  type GROUPGroupMember {
    id: ID
    groupId: ID
    memberId: ID
    role: GROUPRole
    muted: Boolean
    presence: Float
    group: GROUPGroup
    createdAt: String
    updatedAt: String
  }
  enum GROUPRole {
    PENDING
    MEMBER
    OWNER
  }
  type GROUPGroup {
    id: ID
    name: String
    icon: Int
    mission: String
    color: Int
    open: Boolean
    numMembers: Int
    createdAt: String
    updatedAt: String
  }
  input GROUPCreateMemberInput {
    id: ID!
    userName: String
  }
  input GROUPModelMemberConditionInput {
    userName: AWSJSON
  }
`;
