// What the player reads when their profile can't be changed.
#pragma once
#include <string>

// Of one dialog, translated.
struct DialogStrings {
    std::string Title, Message, Button;
};

struct IErrorMessageProvider {
    virtual ~IErrorMessageProvider() = default;
    virtual DialogStrings GetNoInternetErrorStrings() const = 0;
    virtual DialogStrings GetMissingNameErrorStrings() const = 0;
    virtual DialogStrings GetMissingAvatarErrorStrings() const = 0;
};
