/*
 * Stores a node typed as the base OrvENode, so SetData accepts every kind of node.
 */
namespace Qorlith;

public class ENodeDataShell : EDataShell<OrvENode>;
