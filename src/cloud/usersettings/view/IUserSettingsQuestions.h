// Whether the player has a question about their progress before them.
#pragma once

struct IUserSettingsQuestions {
    virtual ~IUserSettingsQuestions() = default;
    virtual bool IsPlayerAsked() const = 0;
    virtual bool IsGameLeft() const = 0;  // it ends, to go on with another player's progress
};
