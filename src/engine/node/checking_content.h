// Content is being checked, not used. Members may then tell faults that a player needn't suffer
// from: at any other time a fault makes its whole file unusable.
#pragma once
#include <string>

inline bool isCheckingContent = false;

// Components whose members have to fit each other, such as the name of a sprite and its atlas.
// Asked when all of them are read.
struct ICheckedContent {
    virtual ~ICheckedContent() = default;
    virtual std::string FindFault() const = 0;  // empty: nothing is wrong
};
