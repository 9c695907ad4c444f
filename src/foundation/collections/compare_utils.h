// Compares what documents hold, to the last value inside.
#pragma once

class Json;

// Of the same kind, texts without regard to capitals. Null equals nothing, not even null.
bool AreObjectsEqual(const Json& a, const Json& b);
