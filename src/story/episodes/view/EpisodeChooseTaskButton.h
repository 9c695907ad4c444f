// When a normal episode after the first one begins, the list of tasks shows its card instead of the
// first task's button.
#pragma once
#include "engine/node/component.h"
#include "story/tasks/flow/IChooseTaskExtensions.h"

// Adapts an episode card to the interface of a task button. The factory enters itself in the
// registry when it's constructed, and then answers TryCreateTaskButton with a button or null. Its
// other creation methods add nothing.
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IFirstTaskEvaluator;

class EpisodeChooseTaskButton : public Component, public IChooseTaskButton {
public:
    // Callers have to cope with null here and from Root.
    Image* CostIcon() const override { return nullptr; }
    Node* Root() const override { return nullptr; }
    // The card's event carries an id but Clicked has no argument, so the id is dropped here.
    void InvokeClicked(const std::string& /*episodeId*/) { Clicked.Raise(); }
};

class EpisodeChooseTaskButtonFactory final : public IChooseTaskButtonFactory {
public:
    EpisodeChooseTaskButtonFactory(IFirstTaskEvaluator& firstTaskEvaluator,
                                   const IEpisodeModel& episodeModel,
                                   const IEpisodeProgressionModel& progressionModel,
                                   IChooseTaskButtonFactoryRegistry& registry)
        : firstTaskEvaluator_(firstTaskEvaluator),
          episodeModel_(episodeModel),
          progressionModel_(progressionModel) {
        // Runs after the three references are bound, so the registry gets a factory that can
        // already answer.
        registry.Register(*this);
    }

    IChooseTaskButton* TryCreateTaskButton(const StoryTaskData& task, ITaskTree& taskTree,
                                           Node& parent) override;
    void CreateCustomButtons(std::shared_ptr<IChooseTaskButtonFactoryContext>) override {}
    void CreateLastCompletedButton(std::shared_ptr<IChooseTaskButtonFactoryContext>) override {}
    Routine AnimateLastCompletedButton() override { co_return; }

private:
    IFirstTaskEvaluator& firstTaskEvaluator_;
    const IEpisodeModel& episodeModel_;
    const IEpisodeProgressionModel& progressionModel_;
    Connection clicked_;  // there is one card at most
};
