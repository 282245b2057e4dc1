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
    member: GROUPMember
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
    members: GROUPGroupMemberConnection
    createdAt: String
    updatedAt: String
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
