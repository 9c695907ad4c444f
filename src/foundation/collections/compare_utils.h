// Compares JSON values, with everything inside them.
#pragma once

class Json;

// True for equal values of the same kind; text ignores case. Null equals nothing, not even null.
bool AreObjectsEqual(const Json& a, const Json& b);
