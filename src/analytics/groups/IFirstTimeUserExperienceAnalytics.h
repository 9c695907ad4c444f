// Logs a new player's first steps through the game, to show where players stop. Each step is logged
// at most once per player, in any order.
#pragma once
#include "foundation/records/members.h"

// The numbers are saved and sent, so they must not change. FirstTimeUserExperienceSystem.cpp also
// counts on from Level1Start and Level1End to find the steps of the next levels.
NAMED_ENUM(FirstTimeUserExperienceStep, None = 0, LoadGame = 1, AcceptTermsOfService = 2,
           BootButton = 3, IntroStart = 4, IntroEnd = 5, MiniGameCutsceneStart = 6,
           MiniGameStart = 7, MiniGameEnd = 8, MiniGameCutsceneEnd = 9, Task1TutorialStart = 10,
           Task1ButtonPress = 11, Task1Start = 12, Task1End = 13, Level1TutorialStart = 14,
           Nightmare1Start = 15, Nightmare1End = 16, Task2TutorialStart = 17, Task2ButtonPress = 18,
           Task2Start = 19, Task2End = 20, Task3Start = 21, Task3End = 22, Level1Start = 23,
           Level1End = 24, Level2Start = 25, Level2End = 26, Level3Start = 27, Level3End = 28)

struct IFirstTimeUserExperienceAnalytics {
    virtual ~IFirstTimeUserExperienceAnalytics() = default;
    virtual void Log(FirstTimeUserExperienceStep step, bool wasSkipped = false) = 0;
};
