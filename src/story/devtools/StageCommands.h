// Commands that play scenes, as a task does, and print who and what is in the place.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/flows/running_work.h"

#include <memory>
#include <string>
#include <string_view>

class Commands;
class Cutscene;
class CutsceneCommands;
class CutsceneEffectPlayer;
class CutsceneFactory;
class Node;
struct IBackgroundCutsceneController;
struct ICharacterLightController;
struct ICharacterPlacementController;
struct ICustomizationCameraAnimatorFactory;
struct ICutsceneEvents;
struct IEpisodeModel;
struct IFlowStack;
struct IFocalPointRegistry;
struct IHomeEpisodeFlowController;
struct IMainViewController;
struct ISkipController;
struct IStoryPrefabsController;
struct ITransitionController;
struct IViewStack;

struct StageCommandServices {
    Commands& commands;
    CutsceneFactory& cutsceneFactory;
    ICutsceneEvents& cutsceneEvents;
    ISkipController& skipController;
    IBackgroundCutsceneController& backgroundCutsceneController;
    IHomeEpisodeFlowController& homeEpisodeFlowController;
    ITransitionController& transitionController;
    ICustomizationCameraAnimatorFactory& cameraAnimatorFactory;
    IViewStack& viewStack;
    const IMainViewController& mainViewController;
    const ICharacterPlacementController& people;
    const IFocalPointRegistry& focalPoints;
    const IStoryPrefabsController& things;
    const CutsceneEffectPlayer& effects;
    const ICharacterLightController& light;
    const IEpisodeModel& episodes;
    IFlowStack& flowStack;
    CutsceneCommands& sceneCommands;
};

class StageCommands {
public:
    explicit StageCommands(const StageCommandServices& services);

    bool RunsWithoutWaiting(std::string_view command) const;

private:
    Routine Begin(std::string scene);
    Routine Play(std::shared_ptr<Cutscene> cutscene);
    Routine RunScene(std::shared_ptr<Cutscene> cutscene);
    std::string FindReasonNotToPlay(const std::string& scene) const;  // empty if it can begin
    Routine Skip();
    void PrintStage() const;
    void PrintLooks(const std::string& id, Node& person) const;
    bool IsSceneViewOpen() const;  // true while a scene has a view; the home scene has none
    bool IsScenePlaying() const;   // a scene that a task or Cutscene.Begin has started
    bool IsWaitingForTouch() const;

    const StageCommandServices& services_;
    std::string id_;  // of the scene that is shown
    const Connection sceneWillRun_;
    bool hasBegun_ = false;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("a scene", [this] { return IsScenePlaying() && !IsWaitingForTouch(); });
};
