// When tutorials of special episodes may run.
#pragma once
#include "ISpecialEpisodes.h"
#include "ui/views/tutorials/ITutorialCondition.h"

// No tutorial is to run by these two.
struct SpecialEpisodesFeatureCondition : ITutorialCondition {
    std::string_view Id() const override { return "SpecialEpisodesFeatureCondition"; }
    bool CanRun() override { return false; }
};

struct SpecialEpisodesFirstTaskCompletedCondition : ITutorialCondition {
    std::string_view Id() const override { return "SpecialEpisodesFirstTaskCompletedCondition"; }
    bool CanRun() override { return false; }
};

// The player is in the special episode, and has been there at the last check, too.
class SpecialEpisodesLoadedCondition : public ITutorialCondition {
public:
    explicit SpecialEpisodesLoadedCondition(const ISpecialEpisodes& specialEpisodes)
        : specialEpisodes_(specialEpisodes) {}
    std::string_view Id() const override { return "SpecialEpisodesLoadedCondition"; }
    bool CanRun() override {
        const bool isThere =
            specialEpisodes_.IsFeatureAvailable() && specialEpisodes_.IsCurrentEpisodeSpecial();
        return std::exchange(wasThere_, isThere) && isThere;
    }

private:
    const ISpecialEpisodes& specialEpisodes_;
    bool wasThere_ = false;
};
