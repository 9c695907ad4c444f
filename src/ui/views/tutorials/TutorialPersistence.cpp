/*
 * Remembers which tutorials have been seen. For each request, TutorialPersistence looks up the
 * definition with that persistId and lets its model create a short-lived logic object, which reads
 * or changes the state. The default model's logic works on the list of ids in
 * TutorialPersistableState. After a change, the local settings are saved.
 */
#include "TutorialPersistence.h"

#include "foundation/collections/contains.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

// ---------------------------------------------------------------- the section
bool TutorialPersistableState::HasCompletedTutorial(const std::string& persistId) const {
    return Contains(CompletedTutorials, persistId);
}

bool TutorialPersistableState::AddCompletedTutorial(const std::string& persistId) {
    // An empty id is refused, so a tutorial without a persistId isn't recorded by the default
    // model.
    if (persistId.empty() || HasCompletedTutorial(persistId)) return false;
    CompletedTutorials.push_back(persistId);
    return true;
}

void TutorialPersistableState::RemoveCompletedTutorial(const std::string& persistId) {
    std::erase(CompletedTutorials, persistId);
}

// A tutorial that was seen on one device counts as seen on all.
void TutorialPersistableState::MergeFromOther(const TutorialPersistableState& newest,
                                              const TutorialPersistableState*) {
    // Adds what is new behind the ids that are already here: [A, B] merged with [B, C] gives [A,
    // B, C]. An id that was removed here comes back if the other state still has it.
    for (const std::string& id : newest.CompletedTutorials) AddCompletedTutorial(id);
}

// ---------------------------------------------------------------- models
namespace {
struct DefaultTutorialPersistLogic : ITutorialPersistLogic {
    DefaultTutorialPersistLogic(const TutorialPersistence::State& state, std::string persistId)
        : state(state), persistId(std::move(persistId)) {}

    bool HasCompletedTutorial() const override {
        return state.Get()->HasCompletedTutorial(persistId);
    }
    void AddCompletedTutorial() override { state.Get()->AddCompletedTutorial(persistId); }
    void RemoveCompletedTutorial() override { state.Get()->RemoveCompletedTutorial(persistId); }

    // Only a reference, so the getter must outlive this object.
    const TutorialPersistence::State& state;
    const std::string persistId;
};
}  // namespace

std::unique_ptr<ITutorialPersistLogic> DefaultTutorialModel::CreatePersistLogic(
    const IUserSettingsGetter<TutorialPersistableState>& state, std::string persistId) {
    return std::make_unique<DefaultTutorialPersistLogic>(state, std::move(persistId));
}

// ---------------------------------------------------------------- persistence
std::unique_ptr<ITutorialPersistLogic> TutorialPersistence::GetTutorialPersistLogic(
    const std::string& id) const {
    const auto& all = database_.RegisteredTutorials();
    // If several definitions share a persistId, the first one decides which model is used.
    const auto found = std::ranges::find(all, id, &ViewTutorials::TutorialDefinition::persistId);
    // The temporary model may go at the end of this statement, because its logic keeps only the
    // getter and its own copy of the id.
    if (found == all.end()) return DefaultTutorialModel().CreatePersistLogic(state_, id);
    ITutorialModel* const model = models_.Find(found->tutorialModelId);
    // On null, the callers report the tutorial as not completed, and neither change nor save
    // anything.
    return model ? model->CreatePersistLogic(state_, id) : nullptr;
}

bool TutorialPersistence::HasCompletedTutorial(const std::string& persistId) const {
    const auto logic = GetTutorialPersistLogic(persistId);
    return logic && logic->HasCompletedTutorial();
}

void TutorialPersistence::AddCompletedTutorial(const std::string& persistId) {
    const auto logic = GetTutorialPersistLogic(persistId);
    if (!logic) return;
    // The logic doesn't tell whether it changed anything, so the settings are saved even if the id
    // was there already.
    logic->AddCompletedTutorial();
    userSettings_.SaveLocalSettings();
}

void TutorialPersistence::RemoveCompletedTutorial(const std::string& persistId) {
    const auto logic = GetTutorialPersistLogic(persistId);
    if (!logic) return;
    logic->RemoveCompletedTutorial();
    userSettings_.SaveLocalSettings();
}

bool ViewTutorialsConfiguration::IsTutorialBlacklisted(const std::string& name) const {
    return Contains(BlacklistedTutorials, name);
}
