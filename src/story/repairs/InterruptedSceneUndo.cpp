#include "InterruptedSceneUndo.h"

#include "persistence/settings/IUserSettings.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/scenes/ICustomizationAction.h"
#include "story/cutscenes/Cutscene.h"
#include "story/cutscenes/ICutsceneEvents.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <algorithm>

void ChangedLooks::Look::Members(MemberList& m) {
    m("stored", wasStored);
    m("locked", wasLocked);
    m("before", before);
    m("now", now);
}

void ChangedLooks::Members(MemberList& m) {
    m("scene", scene);
    m("things", things);
    m("done", wasTaskDone);
    m("back", areRestored);
}

InterruptedSceneUndo::InterruptedSceneUndo(
    ICutsceneEvents& cutscenes, IChooseCustomizationFlowEvents& choices, ICustomizationModel& model,
    const ICustomizablesRegistry& customizables, const IEpisodeModel& episodes,
    ITaskTreeFactory& trees, IUserSettings& settings, IEpisodeAssetLoaderRegistry& loaders)
    : model_(model),
      customizables_(customizables),
      episodes_(episodes),
      trees_(trees),
      settings_(settings),
      actionWillRun_(
          cutscenes.ActionWillRun.Connect([this](const ActionRun& run) { TrackAction(run); })),
      customizationChosen_(
          choices.CustomizationChosen.Connect([this](const ChosenCustomization& choice) {
              if (choice.openedBy == OpenedBy::Story) chosen_.push_back(choice.customizable->Id());
          })),
      choiceEnded_(choices.FlowEnded.Connect(
          [this](const SharedCustomizable&, OpenedBy) { TrackChoices(); })),
      cutsceneEnded_(cutscenes.CutsceneHasEnded.Connect([this](const Cutscene& scene) {
          if (playing_.lock().get() == &scene) Clear();
      })),
      synced_(settings.SettingsSynced.Connect([this] { RestoreLooks(); })) {
    loaders.AddLoader(*this);
}

Routine InterruptedSceneUndo::LoadEpisodeAssets(const Episode&) {
    RestoreLooks();
    co_return;
}

// ---------------------------------------------------------------- while the scene plays
void InterruptedSceneUndo::TrackAction(const ActionRun& run) {
    const auto* const action = dynamic_cast<const ICustomizationAction*>(&run.data);
    if (!action) return;
    const Cutscene& scene = run.scene.Outermost();
    if (playing_.lock().get() != &scene) {
        RestoreLooks();
        changed_ = {.scene = scene.Id};
        changed_.wasTaskDone = IsTaskDone();
        playing_ = scene.weak_from_this();
    }
    if (action->GetNewVariation())
        TrackChange(action->CustomizableIds().front(), *action->GetNewVariation());
}

// Notes the player's choices only now, because until this frame they were provisional.
void InterruptedSceneUndo::TrackChoices() {
    for (const std::string& id : std::exchange(chosen_, {}))
        if (const auto now = model_.TryGetVariation(id)) TrackChange(id, *now);
}

void InterruptedSceneUndo::TrackChange(const std::string& id, const OptionalId& now) {
    const auto [entry, isFirst] = changed_.things.try_emplace(id);
    ChangedLooks::Look& look = entry->second;
    if (isFirst) {
        const auto stored = settings_.GetSettings<CustomizationPersistableState>();
        const auto before = stored->customizableVariations.find(id);
        look.wasStored = before != stored->customizableVariations.end();
        if (look.wasStored) look.before = before->second;
        const auto editable = stored->editableCustomizables.find(id);
        look.wasLocked = editable == stored->editableCustomizables.end() || !editable->second;
    }
    look.now = now;
    storage_.Save(changed_);
}

// Discards the old looks: the task is done, or is completed in this frame.
void InterruptedSceneUndo::Clear() {
    if (changed_.things.empty()) return;
    changed_ = {};
    slot_.Delete();
}

// ---------------------------------------------------------------- after the scene was cut short
bool InterruptedSceneUndo::IsPlaying() const {
    const auto scene = playing_.lock();
    return scene && scene->CurrentAction();
}

// The first part of a scene's id is its chapter.
bool InterruptedSceneUndo::IsTaskDone() const {
    const std::string& scene = changed_.scene;
    const Episode* const chapter = episodes_.GetEpisodeFromId(scene.substr(0, scene.find('/')));
    return chapter && chapter->story &&
           std::ranges::any_of(trees_.CreateFromAsset(*chapter->story)->GetCompletedTasks(),
                               [&](const auto* task) { return task->cutsceneGuid == scene; });
}

// Sets the old look before calling RemoveCustomizable, so that VariationChanged still contains the
// look that is replaced.
void InterruptedSceneUndo::RestoreLook(const std::string& id, const ChangedLooks::Look& look) {
    if (!look.wasStored) return RemoveChoice(id, look.now);
    model_.SetVariation(id, look.before);
    if (!look.wasLocked || !model_.IsCustomizableUserEditable(id)) return;
    model_.RemoveCustomizable(id);  // locks it again: choosing has unlocked it
    model_.SetVariation(id, look.before);
}

// Raises VariationChanged itself, because RemoveCustomizable doesn't, and the place may be on
// screen.
void InterruptedSceneUndo::RemoveChoice(const std::string& id, const OptionalId& now) {
    model_.RemoveCustomizable(id);
    const SharedCustomizable thing = customizables_.TryGetCustomizableFromId(id);
    if (const SharedVariation usual = thing ? thing->DefaultVariation() : nullptr)
        model_.VariationChanged.Raise(id, now, usual->Id());
}

// The player may have done the task on another machine, whose save only arrives later. Then the new
// looks are right after all. A look that is neither old nor new was chosen by the player, and
// stays.
void InterruptedSceneUndo::RestoreLooks() {
    if (changed_.things.empty() || IsPlaying()) return;
    const bool isDone = !changed_.wasTaskDone && IsTaskDone();
    if (!isDone && changed_.areRestored) return;
    for (const auto& [id, look] : changed_.things) {
        const auto present = model_.TryGetVariation(id);
        const bool isOld = present ? look.wasStored && *present == look.before : !look.wasStored,
                   isNew = present && *present == look.now;
        if (isDone && isOld)
            model_.SetVariation(id, look.now);
        else if (!isDone && isNew)
            RestoreLook(id, look);
    }
    if (isDone || changed_.wasTaskDone) return Clear();
    changed_.areRestored = true;
    storage_.Save(changed_);
}
