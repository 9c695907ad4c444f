#include "CustomizablesUnlocker.h"

#include "CharacterCustomizablesRegistry.h"
#include "persistence/settings/IUserSettings.h"
#include "story/actions/ConditionLogic.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/ICharactersController.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/scenes/ICustomizationAction.h"
#include "story/episodes/model/Episode.h"
#include "story/repairs/StoryWork.h"
#include "story/tasks/model/TaskTreeGraph.h"

#include <algorithm>

const StoryTaskData* CustomizablesUnlocker::GetLastTask(const TaskTreeData& taskTreeData) const {
    return TaskTreeTaskFinder(taskTreeData).TryFindLastTask();
}

void CustomizablesUnlocker::Unlock(std::vector<PlayedEpisode> episodes) {
    services_.work.Add(LoadAndApply(shared_from_this(), std::move(episodes)));
}

Routine CustomizablesUnlocker::LoadAndApply(std::shared_ptr<CustomizablesUnlocker> self,
                                            std::vector<PlayedEpisode> episodes) {
    for (const PlayedEpisode& played : episodes) co_yield self->Load(played);
    // Nothing waits from here on, so if the game is closed, all or none of the choices are saved.
    self->Clear();
    for (const auto* const action :
         IActionHistoryExtractor::GetActionHistory<ICustomizationAction>(self->playedHistory_))
        self->ApplyAction(*action);
    for (const auto& character : self->services_.charactersController.IterateAllCharacters())
        character->ReloadCustomizations();
}

Routine CustomizablesUnlocker::Load(PlayedEpisode played) {
    const StoryTaskData* const last =
        played.episode->story ? GetLastTask(played.episode->story->data) : nullptr;
    if (!last) co_return;
    const TaskTreeData& tree = played.episode->story->data;
    EnumeratorResult<ActionHistory> history;
    co_yield services_.actionHistoryExtractor.CalculateFromTask(tree, last->id, IncludeTask::Yes,
                                                                history);
    std::ranges::move(history.value, std::back_inserter(completeHistory_));
    if (played.taskId.empty()) co_return;
    co_yield services_.actionHistoryExtractor.CalculateFromTask(tree, played.taskId,
                                                                played.includeTask, history);
    std::ranges::move(history.value, std::back_inserter(playedHistory_));
    co_yield services_.characterCustomizablesRegistry.Load(*played.episode);
}

std::vector<std::string> CustomizablesUnlocker::WithConnections(const std::string& id) const {
    std::vector<std::string> ids = {id};
    if (const auto* const connected = services_.customizablesRegistry.Connections().TryGet(id))
        ids.insert(ids.end(), connected->begin(), connected->end());
    return ids;
}

// ---------------------------------------------------------------- the reset
void CustomizablesUnlocker::Clear() {
    std::set<std::string> touched;
    for (const auto* const action :
         IActionHistoryExtractor::GetActionHistory<ICustomizationAction>(completeHistory_))
        for (const std::string& id : action->CustomizableIds())
            for (std::string& one : WithConnections(id)) touched.insert(std::move(one));
    for (const std::string& id : touched) ClearVariation(id);
}

void CustomizablesUnlocker::ClearVariation(const std::string& id) {
    ICustomizationModel& model = services_.customizationModel;
    if (const auto chosen = model.TryGetVariation(id); chosen && *chosen)
        clearedCustomizableVariations_[id] = **chosen;
    services_.userSettings.GetSettings<CustomizationPersistableState>()
        ->editableCustomizables.erase(id);
    const SharedCustomizable customizable =
        services_.customizablesRegistry.TryGetCustomizableFromId(id);
    const SharedVariation usual = customizable ? customizable->DefaultVariation() : nullptr;
    const bool isNothing = !usual || usual->Id().empty();  // scenes then ask the player again
    model.SetVariation(id, isNothing ? std::nullopt : OptionalId(usual->Id()));
    if (!usual) model.RemoveCustomizable(id);
}

// ---------------------------------------------------------------- the replay
void CustomizablesUnlocker::ApplyAction(const ICustomizationAction& action) {
    const auto& record = dynamic_cast<const ActionData&>(action);
    if (!ConditionsHold(record, services_.conditionLogicRegistry)) return;
    if (const OptionalId* const look = action.GetNewVariation())
        services_.customizationModel.SetVariation(action.CustomizableIds().front(), *look);
    else
        for (const std::string& id : action.CustomizableIds())
            for (const std::string& one : WithConnections(id)) UnlockCustomizable(one);
}

void CustomizablesUnlocker::UnlockCustomizable(const std::string& customizableId) {
    SharedCustomizable customizable =
        services_.customizablesRegistry.TryGetCustomizableFromId(customizableId);
    if (!customizable)
        customizable =
            services_.characterCustomizablesRegistry.TryGetCustomizableFromId(customizableId);
    SharedVariation chosen =
        customizable ? TryGetFirstVariation(customizableId, customizable) : nullptr;
    if (!chosen) return;
    if (const auto before = clearedCustomizableVariations_.find(customizableId);
        before != clearedCustomizableVariations_.end())
        if (SharedVariation again = customizable->GetVariation(before->second);
            again && again->IsUserSelectable())
            chosen = std::move(again);
    services_.customizationModel.SetVariation(customizableId, chosen->Id());
    services_.customizationModel.UnlockCustomizableForUserEditing(customizableId);
}

SharedVariation CustomizablesUnlocker::TryGetFirstVariation(
    const std::string& customizableId, const SharedCustomizable& customizable) const {
    const auto* const preferred =
        services_.customizablesRegistry.TryGetPreferredVariationIds(customizableId);
    if (preferred && !preferred->empty())
        if (SharedVariation variation = customizable->GetVariation(preferred->front()))
            return variation;
    for (SharedVariation& variation : customizable->Variations())
        if (variation->IsUserSelectable()) return variation;
    return nullptr;
}
