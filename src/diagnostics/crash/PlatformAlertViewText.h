// The texts of the notice that the game has to quit. They're requested when the notice is shown, in
// the player's language.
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

    // If one of the functions fails, returns fixed texts.
    DisplayText GetDisplayTexts(const std::string& failure) const;
};
