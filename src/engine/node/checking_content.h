// True while content is being checked, not played. Members then report minor errors too. They
// mustn't do so at any other time, because an error makes the whole file unusable.
#pragma once
#include <string>

inline bool isCheckingContent = false;

// For components whose members must fit each other, such as the name of a sprite and its atlas.
// While content is being checked, FindError is called once all members have been read.
struct ICheckedContent {
    virtual ~ICheckedContent() = default;
    virtual std::string FindError() const = 0;  // empty: no error
};
