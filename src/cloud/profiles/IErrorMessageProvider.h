// Messages for players whose profile can't be changed.
#pragma once
#include <string>

// The translated texts of a dialog.
struct DialogStrings {
    std::string Title, Message, Button;
};

struct IErrorMessageProvider {
    virtual ~IErrorMessageProvider() = default;
    virtual DialogStrings GetNoInternetErrorStrings() const = 0;
    virtual DialogStrings GetMissingNameErrorStrings() const = 0;
    virtual DialogStrings GetMissingAvatarErrorStrings() const = 0;
};
