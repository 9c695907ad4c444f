// What records say of their members beyond their names, for those who collect such members.
#pragma once

namespace Mark {
enum : unsigned {
    Personal = 1 << 8,    // data about the player: masked in logs
    SourceText = 1 << 9,  // an English text that the player sees translated
};
}
