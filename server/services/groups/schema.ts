export const schema = /* GraphQL */ `
  extend type Query {
    GROUPgetMember: GROUPMember
    GROUPgetGroup(id: ID!): GROUPGroup
  }

  extend type Mutation {
    GROUPcreateMember(
      input: GROUPCreateMemberInput!
      condition: GROUPModelMemberConditionInput
    ): GROUPMember
    GROUPcreateGroupMember(input: GROUPCreateGroupMemberInput!): GROUPGroupMember
    GROUPupdateGroupMember(
      input: GROUPUpdateGroupMemberInput!
      condition: GROUPModelGroupMemberConditionInput
    ): GROUPGroupMember
    GROUPdeleteGroupMember(
      input: GROUPDeleteGroupMemberInput!
      condition: GROUPModelGroupMemberConditionInput
    ): GROUPGroupMember
  }

  type GROUPMember {
    id: ID
    userName: String
    settings: AWSJSON @maybe
    groups: GROUPGroupMemberConnection
    createdAt: String @maybe
    updatedAt: String @maybe
  }
  type GROUPGroupMemberConnection {
    items: [GROUPGroupMember]
    nextToken: String @maybe
  }
  type GROUPGroupMember {
    id: ID
    groupId: ID
    memberId: ID
    role: GROUPRole
    muted: Boolean
    presence: Float @maybe
    group: GROUPGroup
    member: GROUPMember
    createdAt: String @maybe
    updatedAt: String @maybe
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
    numMembers: Int @maybe
    members: GROUPMemberListConnection
    createdAt: String @maybe
    updatedAt: String @maybe
  }
  type GROUPMemberListConnection {
    items: [GROUPGroupMember]
    nextToken: String
  }
  input GROUPCreateMemberInput {
    id: ID!
    userName: String
  }
  input GROUPCreateGroupMemberInput {
    memberId: ID!
    groupId: ID!
    role: GROUPRole!
  }
  input GROUPUpdateGroupMemberInput {
    id: ID!
    role: GROUPRole
    presence: Float
    muted: Boolean
  }
  input GROUPDeleteGroupMemberInput {
    id: ID!
  }
  input GROUPModelGroupMemberConditionInput {
    role: AWSJSON
  }
  input GROUPModelMemberConditionInput {
    userName: AWSJSON
  }
`;
