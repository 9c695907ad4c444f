// Conditions for the tutorials of special episodes.
#pragma once
#include "ISpecialEpisodes.h"
#include "ui/views/tutorials/ITutorialCondition.h"

// Tutorials with one of these two conditions never run.
struct SpecialEpisodesFeatureCondition : ITutorialCondition {
    std::string_view Id() const override { return "SpecialEpisodesFeatureCondition"; }
    bool CanRun() override { return false; }
};

struct SpecialEpisodesFirstTaskCompletedCondition : ITutorialCondition {
    std::string_view Id() const override { return "SpecialEpisodesFirstTaskCompletedCondition"; }
    bool CanRun() override { return false; }
};

// True if the player is in the special episode, and was already there at the previous check.
class SpecialEpisodesLoadedCondition : public ITutorialCondition {
public:
    explicit SpecialEpisodesLoadedCondition(const ISpecialEpisodes& specialEpisodes)
        : specialEpisodes_(specialEpisodes) {}
    std::string_view Id() const override { return "SpecialEpisodesLoadedCondition"; }
    bool CanRun() override {
        const bool isThere =
            specialEpisodes_.IsFeatureAvailable() && specialEpisodes_.IsCurrentEpisodeSpecial();
        return std::exchange(wasInEpisode_, isThere) && isThere;
    }

private:
    const ISpecialEpisodes& specialEpisodes_;
    bool wasInEpisode_ = false;
};
