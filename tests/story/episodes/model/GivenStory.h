// For tests that only need an episode's id or some tasks.
#pragma once
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/IActiveTaskCollection.h"

struct GivenEpisode : IEpisodeModel {
    std::string episode;

    const Episode* CurrentEpisode() const override { return nullptr; }
    const Episode* StoredEpisode() const override { return nullptr; }
    const Episode* GetEpisodeFromId(std::string_view) const override { return nullptr; }
    const std::string& GetCurrentEpisodeId() const override { return episode; }
    void SetCurrentEpisode(const Episode*) override {}
    void SetCurrentEpisodeId(std::string_view id) override { episode = id; }
    void CompleteEpisode(const std::string&) override {}
    void UncompleteEpisode(const std::string&) override {}
    bool IsEpisodeComplete(std::string_view) const override { return false; }
    int GetCompletedIndex(std::string_view) const override { return -1; }
    int GetNumCompletedEpisodes() const override { return 0; }
};

struct GivenTasks : IActiveTaskCollection {
    int price = 150;  // of the only task
    bool automaticTask = false;

    const Episode* ActiveEpisode() const override { return nullptr; }
    std::vector<ActiveTask> IterateActiveTasks() const override { return {}; }
    bool HasAnyActiveTasks() const override { return true; }
    bool HasAnyActiveAutomaticTasks() const override { return automaticTask; }
    int CountAffordableActiveTasks(int currencyAmount) const override {
        return currencyAmount >= price;
    }
    int CountActiveTasksInLocation(std::string_view) const override { return 0; }
    std::vector<ActiveTask> IterateTasksInLocation(std::string_view) const override { return {}; }
    bool IsLocationIdActive(std::string_view) const override { return false; }
    std::optional<std::string> TryFindLocationIdFromActiveTasks(
        const std::vector<std::string>&) const override {
        return {};
    }
    std::optional<ActiveTask> TryFindCompletedTaskFromCustomizableId(
        std::string_view) const override {
        return {};
    }
    void Clear() override {}
    void Add(ActiveTask) override {}
    void InvokeChanged() override {}
};
