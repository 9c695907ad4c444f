// What records say of their members beyond their names, for those who collect such members.
#pragma once

namespace Mark {
enum : unsigned {
    Personal = 1 << 8,    // data about the player: masked in logs
    SourceText = 1 << 9,  // an English text that the player sees translated
    // … by its own translation, also where others are alike: its context is the name of the file
    // and its number in the list, "Feast_00"
    OwnByPlace = 1 << 10,
};
}
