#pragma once
#include "foundation/events/event.h"

struct ICustomizablesRegistry;
struct IEpisodeModel;
struct StoryChoiceDatabase;

// Registers the answers of the current episode, and only those.
class StoryChoiceController {
public:
    StoryChoiceController(IEpisodeModel& episodeModel, ICustomizablesRegistry& registry);

private:
    void OnCurrentEpisodeChanged();

    const StoryChoiceDatabase* database_ = nullptr;
    const IEpisodeModel& episodeModel_;
    ICustomizablesRegistry& registry_;
    Connection currentEpisodeChanged_;
};
