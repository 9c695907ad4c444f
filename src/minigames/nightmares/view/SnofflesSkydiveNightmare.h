// Snoffle falls, and has forgotten how to fly. The ground comes nearer with the level's clock.
#pragma once
#include "NightmareBackgroundContent.h"
#include "NightmareGameViewContent.h"
#include "SkydiveSky.h"

class Figure;

class SnofflesSkydiveNightmareBackgroundContent final : public NightmareBackgroundContent {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    Routine AnimateEndState() override;

private:
    void OnFilmEnds(const ILevelPlayStateReader& playStateReader) override;
    void OnSceneVisible() override;
    Routine PlayFilm() override;
    Routine PlayEndSequence();
    Routine WaitForPoint(std::string_view point) const;

    Ref<SnofflesSkydiveNightmareBackground> background_;
    Ref<SnofflesSkydiveNightmareCloudAnimation> cloudAnimation_;
    float timeLeft_ = 0;  // in the last frame
    Connection cloudPassed_;
};

class SnofflesSkydivingNightmareGameViewContent final : public NightmareGameViewContent {
public:
    void Members(MemberList& m) override;

private:
    Routine PrepareRescue() override;
    Routine PlayRescue() override;
    Routine EndRescue() override;
    Routine EndScene() override;
    Routine ShowFailure() override;
    Routine ParachuteActionIntoIdleLoop() const;

    Ref<Figure> parachute_;
};
