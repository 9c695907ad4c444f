// Reports whether the player is being asked about their progress.
#pragma once

struct IUserSettingsQuestions {
    virtual ~IUserSettingsQuestions() = default;
    virtual bool IsPlayerAsked() const = 0;
    virtual bool IsQuittingForNewPlayer()
        const = 0;  // it quits, to start with another player's progress
};
