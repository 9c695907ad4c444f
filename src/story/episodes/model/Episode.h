// An episode, as it is in the content. Never destroyed, even if there is newer content.
#pragma once
#include "EpisodeFlowData.h"
#include "TaskTreeData.h"
#include "story/customization/core/StoryChoice.h"
#include "story/locations/Location.h"

#include <optional>

struct Episode {
    std::string id;
    LocationCollection locations;
    bool enabled = true;
    bool special = false;  // outside the order of play, with a currency of its own
    std::string name, subtitle, description;  // untranslated; pass to L::Get
    EpisodeFlowCollection flows;
    std::optional<TaskTreeAsset> story;
    std::optional<StoryChoiceDatabase> storyChoices;

    void Members(MemberList& m);
    bool IsLoaded() const { return story && storyChoices; }
};
