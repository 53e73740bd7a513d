/*
 * Stores the same kind of node as ECreatUnitDataShell, which is the one that EEventFactory makes.
 */
namespace Qorlith;

public class ECreateDataShell : EDataShell<OrvEDCreateUnit>;
