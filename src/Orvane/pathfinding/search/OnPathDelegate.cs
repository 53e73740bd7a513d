/*
 * Types the callbacks through which a Path hands itself over.
 */
namespace Orvane;

public delegate void OnPathDelegate(Path p);
