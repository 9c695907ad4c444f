#pragma once
#include "ICustomizablesUnlocker.h"
#include "story/customization/core/SharedCustomizable.h"
#include "story/repairs/ActionHistoryExtractor.h"

#include <map>
#include <set>

class StoryWork;
struct ChooseCustomizationActionData;
struct ICharacterCustomizablesRegistry;
struct ICharactersController;
struct IConditionLogicRegistry;
struct ICustomizablesRegistry;
struct ICustomizationAction;
struct ICustomizationModel;
struct IUserSettings;

struct CustomizablesUnlockerServices {
    ICustomizationModel& customizationModel;
    IActionHistoryExtractor& actionHistoryExtractor;
    ICustomizablesRegistry& customizablesRegistry;
    ICharactersController& charactersController;
    IUserSettings& userSettings;
    ICharacterCustomizablesRegistry& characterCustomizablesRegistry;
    IConditionLogicRegistry& conditionLogicRegistry;
    StoryWork& work;
};

class CustomizablesUnlocker final : public ICustomizablesUnlocker,
                                    public std::enable_shared_from_this<CustomizablesUnlocker> {
public:
    explicit CustomizablesUnlocker(const CustomizablesUnlockerServices& services)
        : services_(services) {}
    void Unlock(std::vector<PlayedEpisode> episodes) override;
    const StoryTaskData* GetLastTask(const TaskTreeData& taskTreeData) const override;

private:
    static Routine LoadAndApply(std::shared_ptr<CustomizablesUnlocker> self,
                                std::vector<PlayedEpisode> episodes);
    Routine Load(PlayedEpisode played);
    void Clear();
    void ClearVariation(const std::string& id);
    void ApplyAction(const ICustomizationAction& action);
    void UnlockCustomizable(const std::string& customizableId);
    SharedVariation TryGetFirstVariation(const std::string& customizableId,
                                         const SharedCustomizable& customizable) const;
    // The id, and those of everything that is chosen together with it.
    std::vector<std::string> WithConnections(const std::string& id) const;

    const CustomizablesUnlockerServices& services_;
    ActionHistory completeHistory_;  // all records of these episodes
    ActionHistory playedHistory_;    // only those that count as played
    std::map<std::string, std::string> clearedCustomizableVariations_;  // what was chosen before
};

class CustomizablesUnlockerFactory final : public ICustomizablesUnlockerFactory {
public:
    explicit CustomizablesUnlockerFactory(const CustomizablesUnlockerServices& services)
        : services_(services) {}
    std::shared_ptr<ICustomizablesUnlocker> Create() override {
        return std::make_shared<CustomizablesUnlocker>(services_);
    }

private:
    const CustomizablesUnlockerServices& services_;
};
