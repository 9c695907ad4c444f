// Marks for the members of records, for code that collects members of a certain sort.
#pragma once

namespace Mark {
enum : unsigned {
    Personal = 1 << 8,    // data about the player: masked in logs
    SourceText = 1 << 9,  // an English text that the player sees translated
    // A source text that has its own translation, even if the same English text is used elsewhere.
    // Its translation context is the name of the file and its position in the list, such as
    // "Feast_00".
    OwnByPlace = 1 << 10,
    RenamableAnimation = 1 << 11,  // an animation's name, which tools may change
};
}
