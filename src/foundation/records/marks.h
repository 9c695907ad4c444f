// Marks for the members of records, for code that collects members of a certain sort.
#pragma once

namespace Mark {
enum : unsigned {
    Personal = 1 << 8,    // data about the player: masked in logs
    SourceText = 1 << 9,  // an English text that the player sees translated
    // A source text with its own translation, even if others are the same. Its context is the name
    // of the file and its number in the list, "Feast_00".
    OwnByPlace = 1 << 10,
};
}
