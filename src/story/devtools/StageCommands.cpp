#include "StageCommands.h"

#include "engine/canvas/text.h"
#include "foundation/console/commands.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/running_work.h"
#include "foundation/text/format.h"
#include "mainflow/IMainViewController.h"
#include "story/cameras/moves/ICustomizationCameraAnimatorFactory.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/light/ICharacterLightController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/customization/choosing/AnswerWithFirstOption.h"
#include "story/cutscenes/Cutscene.h"
#include "story/cutscenes/CutsceneCommands.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/ICutsceneEvents.h"
#include "story/cutscenes/ISkipController.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeFlowRecords.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/stage/CutsceneEffects.h"
#include "story/stage/IFocalPointRegistry.h"
#include "story/stage/IStoryPrefabsController.h"
#include "story/tasks/view/TaskViews.h"
#include "story/transitions/SceneCurtains.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>

namespace {
// Puts the scene on the flow stack, so that a restart ends it and the screen counts as taken.
struct PlayingSceneFlow final : IFlow {
    explicit PlayingSceneFlow(Routine playing) : playing(std::move(playing)) {}
    Routine Run() override { return playing; }
    const Routine playing;
};
}  // namespace

StageCommands::StageCommands(const StageCommandServices& services)
    : services_(services),
      sceneWillRun_(services_.cutsceneEvents.CutsceneWillRun.Connect([this](Cutscene& scene) {
          if (!IsSceneViewOpen())
              id_.clear();
          else if (id_.empty())  // otherwise it's played within another one
              id_ = scene.Id;
      })) {
    services_.commands.Add(
        "Cutscene.Begin",
        "Begins a scene by its id or from a file, as a task does, but completes no "
        "task. The next commands wait until the scene is over or needs a touch",
        {{"scene"}}, [this](std::string scene) { return Begin(std::move(scene)); });
    services_.commands.Add(
        "Cutscene.Skip",
        "Skips the scene to its end or to a choice, as soon as there is a skip button",
        [this] { return Skip(); });
    services_.commands.Add("Cutscene.Stage", "Prints who and what is there, and where people look",
                           [this] { PrintStage(); });
    services_.sceneCommands.answerOpenPrompts = [this] {
        IView* const view = IsWaitingForTouch() ? services_.viewStack.ForemostView() : nullptr;
        if (view && AwaitsAnswer(*view)) AnswerWithFirstOption(*view);
    };
}

// ---------------------------------------------------------------- waiting for scenes
bool StageCommands::RunsWithoutWaiting(std::string_view command) const {
    return command == "Cutscene.Skip" || (command.starts_with("Film ") && IsScenePlaying());
}

bool StageCommands::IsSceneViewOpen() const {
    for (const IView& view : services_.viewStack.Views())
        if (dynamic_cast<const PlayCutsceneView*>(&view)) return true;
    return false;
}

bool StageCommands::IsScenePlaying() const {
    return IsSceneViewOpen() || services_.flowStack.IsFlowInStack<PlayingSceneFlow>();
}

// True for a line, a choice, or any other view that takes the touches of the place.
bool StageCommands::IsWaitingForTouch() const {
    const IView* const view = services_.viewStack.ForemostView();
    return view && !services_.mainViewController.IsMainView(*view);
}

// ---------------------------------------------------------------- a scene
Routine StageCommands::Begin(std::string scene) {
    if (IsScenePlaying()) {
        services_.commands.Fail("Another scene is still playing");
        co_return;
    }
    EnumeratorResult<CutsceneResult> made;
    co_yield LoadScene(&services_.cutsceneFactory, scene, made);
    if (!made.value.scene) {
        services_.commands.Fail(made.value.problem);
        co_return;
    }
    if (const std::string reason = FindReasonNotToPlay(scene); !reason.empty()) {
        services_.commands.Fail(reason);
        co_return;
    }
    id_ = std::move(scene);
    hasBegun_ = false;
    services_.flowStack.Push(std::make_shared<PlayingSceneFlow>(Play(made.value.scene)));
    while (!hasBegun_ && services_.flowStack.IsFlowInStack<PlayingSceneFlow>()) co_yield NextStep;
}

// The first part of an id is the episode. Scenes from files can play anywhere.
std::string StageCommands::FindReasonNotToPlay(const std::string& scene) const {
    if (IsWaitingForTouch())
        return "Scenes can only begin on the main screen. Close what is open first";
    const std::string chapter = scene.substr(0, scene.find('/'));
    if (services_.episodes.GetEpisodeFromId(chapter) &&
        chapter != services_.episodes.GetCurrentEpisodeId())
        return Format("\"{0}\" belongs to another episode. \"Episodes.Switch {1}\" leads there",
                      scene, chapter);
    if (const Episode* const episode = services_.episodes.CurrentEpisode())
        for (const auto& flow : episode->flows.flows)
            if (const auto* const place = dynamic_cast<const IEpisodeFlowCutsceneProvider*>(&*flow))
                for (const WeakObjectReference& one : place->IterateCutscenes())
                    if (one.guid == scene)
                        return Format("\"{0}\" never ends: it plays behind a screen", scene);
    return "";
}

Routine StageCommands::Play(std::shared_ptr<Cutscene> cutscene) {
    const Ref<PlayCutsceneView> view = CreateView<PlayCutsceneView>(PlayCutsceneView::path);
    view->DebugInfoLabel().Owner().SetActive(false);
    co_yield ShowDuring(services_.viewStack, view, RunScene(cutscene), {.in = Animate::No});
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
    co_yield RemoveClosingTransition(&services_.transitionController, cutscene);
}

Routine StageCommands::RunScene(std::shared_ptr<Cutscene> cutscene) {
    co_yield ShowOpeningTransition(&services_.transitionController, cutscene);
    co_yield services_.backgroundCutsceneController.Stop();
    const Connection begun = cutscene->CurrentActionChanged.Connect([this] { hasBegun_ = true; });
    const std::shared_ptr<IShiftCameraAnimator> shift =
        services_.cameraAnimatorFactory.CreateShift(ShiftCameraAnimatorMode::Smooth);
    co_yield OnExit([shift] { shift->Release(); });
    co_yield cutscene->Run();
}

// The scene may not have begun yet: if a task was pressed, its price flies away first.
Routine StageCommands::Skip() {
    for (int quietFrames = 0; !IsScenePlaying() && quietFrames < 4; co_yield NextStep)
        quietFrames = RunningWork::First().empty() ? quietFrames + 1 : 0;
    if (!IsScenePlaying()) {
        services_.commands.Fail("There is no scene to skip");
        co_return;
    }
    const auto asks = [this] {
        const IView* const view =
            IsWaitingForTouch() ? services_.viewStack.ForemostView() : nullptr;
        return view && AwaitsAnswer(*view);
    };
    // Only gives up after a while, because a view stays open for a moment after an answer.
    for (int framesOfChoice = 0; IsScenePlaying() && !services_.skipController.SkipEnabled();
         co_yield NextStep) {
        framesOfChoice = asks() ? framesOfChoice + 1 : 0;
        if (framesOfChoice > 100) {
            services_.commands.Fail("The scene needs an answer before it can be skipped");
            co_return;
        }
    }
    // A skip stops at some records, such as curtains, so this skips again there, but not at
    // choices.
    for (int framesOfChoice = 0; IsScenePlaying() && framesOfChoice < 3; co_yield NextStep) {
        const bool canSkip = services_.skipController.SkipEnabled();
        if (canSkip) services_.skipController.RequestSkip();
        framesOfChoice = !canSkip && asks() ? framesOfChoice + 1 : 0;
    }
}

// ---------------------------------------------------------------- what is in the place
namespace {
// Never prints "-0.00".
std::string FormatMetres(float value) {
    return Format("{0:F2}", std::round(value * 100) / 100 + 0.0f);
}
std::string FormatMetres(Vector3 place) {
    return Format("{0} {1} {2}", FormatMetres(place.x), FormatMetres(place.y),
                  FormatMetres(place.z));
}

long WholeDegrees(float degrees) { return (std::lround(degrees) % 360 + 360) % 360; }

long DegreesFromRest(const CharacterCodeBoneInfo& bone) {
    const float alike =
        std::min(1.0f, Similarity(bone.DefaultLocalRotation, bone.Transform->rotation));
    return WholeDegrees(2 * acosf(alike) * 180 / std::numbers::pi_v<float>);
}
}  // namespace

void StageCommands::PrintStage() const {
    PrintLine("scene " + (IsSceneViewOpen() ? id_ : "none"));
    for (const PlacedCharacter& person : services_.people.IteratePlacedCharacters()) {
        if (!person.character || !person.character->Active()) continue;
        const Vector3 place = person.character->WorldPosition();
        PrintLine(Format("person {0} {1} {2} {3}", person.id, FormatMetres(place.x),
                         FormatMetres(place.z),
                         WholeDegrees(person.character->WorldRotation().Angles().y)));
        PrintLooks(person.id, *person.character);
    }
    for (const FocalPoint* const point : services_.focalPoints.IterateFocalPoints())
        PrintLine(Format("focus {0} {1}", point->Id, FormatMetres(point->WorldPos())));
    for (const auto& [id, thing] : services_.things.IterateStoryPrefabs())
        PrintLine(Format("thing {0} {1}", id, FormatMetres(thing->WorldPosition())));
    for (const std::string& id : services_.effects.SpawnedEffects()) PrintLine("effect " + id);
    if (const std::string light = services_.light.CurrentLight(); !light.empty())
        PrintLine("light " + light);
}

void StageCommands::PrintLooks(const std::string& id, Node& person) const {
    auto* const animator = person.Find<CharacterAnimator>();
    if (!animator) return;
    std::set<std::string> groups;
    for (const std::string& bone : animator->ActiveLookats()) {
        const std::string group = CharacterBones::GetCodeBoneGrouping(bone);
        if (!groups.insert(group).second) continue;
        if (const auto* const info = animator->Bones().TryGetCodeBoneInfo(bone))
            PrintLine(Format("look {0} {1} {2}", id, group, DegreesFromRest(*info)));
    }
}
