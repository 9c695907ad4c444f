// The saved state and the configuration of tutorials on views.
#pragma once
#include "ITutorialPersistence.h"
#include "TutorialDefinition.h"
#include "TutorialRegistries.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <vector>

struct IUserSettings;

// The "menuTutorial" section of the save. Each id is in it only once.
struct TutorialPersistableState {
    std::vector<std::string> CompletedTutorials;  // new ones are added at the end

    void Members(MemberList& m) { m("completedTutorials", CompletedTutorials); }
    void MergeFromOther(const TutorialPersistableState& newest,
                        const TutorialPersistableState* last);

    bool HasCompletedTutorial(const std::string& persistId) const;
    bool AddCompletedTutorial(const std::string& persistId);  // true if it's new
    void RemoveCompletedTutorial(const std::string& persistId);
};

struct DefaultTutorialModel : ITutorialModel {
    std::string_view Id() const override {
        return ViewTutorials::TutorialDefinition::defaultModelId;
    }
    std::unique_ptr<ITutorialPersistLogic> CreatePersistLogic(
        const IUserSettingsGetter<TutorialPersistableState>& state, std::string persistId) override;
};

// A tutorial with an unknown model never counts as completed. Ids that belong to no tutorial are
// saved like all others.
class TutorialPersistence : public ITutorialPersistence {
public:
    using State = IUserSettingsGetter<TutorialPersistableState>;
    TutorialPersistence(const State& state, IUserSettings& userSettings,
                        const TutorialDatabase& database, const TutorialModelRegistry& models)
        : state_(state), userSettings_(userSettings), database_(database), models_(models) {}

    bool HasCompletedTutorial(const std::string& persistId) const override;
    void AddCompletedTutorial(const std::string& persistId) override;
    void RemoveCompletedTutorial(const std::string& persistId) override;

private:
    std::unique_ptr<ITutorialPersistLogic> GetTutorialPersistLogic(const std::string& id) const;

    const State& state_;
    IUserSettings& userSettings_;
    const TutorialDatabase& database_;
    const TutorialModelRegistry& models_;
};

struct ViewTutorialsConfiguration {
    std::vector<std::string> BlacklistedTutorials;

    void Members(MemberList& m) {
        m("BlacklistedTutorials", BlacklistedTutorials,
          "Name of the tutorials that will be prevented from showing.");
    }
    bool IsTutorialBlacklisted(const std::string& name) const;
};
