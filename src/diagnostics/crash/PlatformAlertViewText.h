// The texts of the notice that the game has to quit. They are fetched when it's shown, in the
// player's language.
#pragma once
#include <functional>
#include <string>

struct DisplayText {
    std::string Title, Description, Confirm;
};

struct PlatformAlertViewText {
    std::function<std::string()> title;
    std::function<std::string(const std::string& failure)> description;
    std::function<std::string()> confirm;

    // If one of them fails, fixed ones.
    DisplayText GetDisplayTexts(const std::string& failure) const;
};
