// Whether the player has completed a task in the place "Lumora", the front of the shop.
#pragma once
#include "story/tasks/model/IActiveTaskCollection.h"

#include <algorithm>

struct ILumoraSceneActiveProvider {
    virtual ~ILumoraSceneActiveProvider() = default;
    virtual bool IsLumoraSceneActive() const = 0;
};

class LumoraSceneActiveProvider final : public ILumoraSceneActiveProvider {
public:
    explicit LumoraSceneActiveProvider(const IActiveTaskCollection& activeTaskCollection)
        : activeTaskCollection_(activeTaskCollection) {}

    bool IsLumoraSceneActive() const override {
        return std::ranges::any_of(activeTaskCollection_.IterateTasksInLocation("Lumora"),
                                   &ActiveTask::isComplete);
    }

private:
    const IActiveTaskCollection& activeTaskCollection_;
};
