// Reports whether the player is being asked about their progress.
#pragma once

struct IUserSettingsQuestions {
    virtual ~IUserSettingsQuestions() = default;
    virtual bool IsPlayerAsked() const = 0;
    // True if the game is quitting, to start with another player's progress.
    virtual bool IsQuittingForNewPlayer() const = 0;
};
