// A story whose scenes let the player choose things, and everything that jumps through it need.
// There are no people in the place, and no home scene.
#pragma once
#include "engine/node/node.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "mainflow/IMainViewController.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/characters/model/CharactersController.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/ICustomizableInfoGetter.h"
#include "story/customization/scenes/CustomizationActions.h"
#include "story/cutscenes/stage.h"
#include "story/devtools/CharacterCustomizablesRegistry.h"
#include "story/devtools/CustomizablesUnlocker.h"
#include "story/devtools/TaskCheatingCustomizableRegistry.h"
#include "story/devtools/TaskJumper.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/repairs/StoryReloader.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

#include <algorithm>
#include <gtest/gtest.h>

void RegisterCustomizationSceneClasses();

struct PlayedStory : StoryPlayer,
                     ICutsceneInfoDatabaseFactory,
                     ICharacterLoader,
                     ICustomizableInfoGetter,
                     IAutoCutsceneRunner,
                     IHomeEpisodeFlowController,
                     IMainViewController {
    explicit PlayedStory(std::vector<EpisodeText> story) : StoryPlayer(std::move(story)) {
        static const bool registered = (RegisterCustomizationSceneClasses(), true);
        (void)registered;
        stage.system.conditionLogicRegistry.Register(condition);
    }

    // "table" lets the player choose a table, "seat=sofa" changes the seat, and
    // "seat=sofa?table=oak" only does so if the table is "oak".
    void Write(const std::string& scene, const std::string& records) {
        std::string actions;
        std::istringstream words(records);
        for (std::string word; words >> word;) {
            const auto question = word.find('?');
            const auto pair = [](const std::string& text) {
                const auto sign = text.find('=');
                return R"(customizableId: ")" + text.substr(0, sign) + R"(", variationId: ")" +
                       text.substr(sign + 1) + '"';
            };
            if (word.find('=') == std::string::npos)
                actions += R"({ _type_: "ChooseCustomization", id: ")" + word + "\" },";
            else
                actions += R"({ _type_: "ChangeCustomization", )" + pair(word.substr(0, question)) +
                           (question == std::string::npos
                                ? ""
                                : R"(, Condition: [{ _type_: "CustomizableConditionData", )" +
                                      pair(word.substr(question + 1)) + " }]") +
                           " },";
        }
        stage.texts[scene] = "{ groups: [{ actions: [" + actions + "] }] }";
    }
    void Offer(const std::string& id, const std::vector<std::string>& variations) {
        customizables.RegisterCustomizable(TestCustomizable::Make(id, variations));
    }

    void UntilReloaded() {
        for (int frames = 0; reloader.IsBusy(); ++frames) {
            if (frames == 100) throw std::runtime_error("the story is never reloaded");
            FiberCtrl::Step();
        }
        KorvanePlayerPrefs::OnFrameEnd();
    }
    // "seat:sofa table:oak*": a star marks what the player can change.
    static std::string Choices(const IUserSettings& settings) {
        const auto state = settings.GetSettings<CustomizationPersistableState>();
        std::string all;
        for (const auto& [id, variation] : state->customizableVariations) {
            const auto editable = state->editableCustomizables.find(id);
            all += (all.empty() ? "" : " ") + id + ":" + variation.value_or("none") +
                   (editable != state->editableCustomizables.end() && editable->second ? "*" : "");
        }
        return all;
    }
    std::string Choices() const { return Choices(document); }
    std::string Done(const std::string& episode) {
        std::string all;
        const auto tree = trees.factory.CreateFromAsset(*model.GetEpisodeFromId(episode)->story);
        for (const StoryTaskData* const task : tree->GetCompletedTasks()) all += task->id;
        return all;
    }

    // ICutsceneInfoDatabaseFactory
    Routine Initialize() override { co_return; }
    const ICutsceneInfoDatabase* Database() const override { return &scenes; }
    // ICharacterLoader: loads the person that players dress.
    Routine LoadCharacterTemplate(std::string id,
                                  EnumeratorResult<CharacterTemplate> result) override {
        co_yield NextStep;
        result.value = std::make_shared<Node>(id);
        auto& sheet = result.value->Add<CharacterCustomizationConfiguration>();
        sheet.characterGuid = sheet.characterName = id;
        for (const char* const hair : {"bun", "curls"})
            sheet.customizations.push_back({.isDefault = hair == std::string("bun"),
                                            .id = hair,
                                            .category = "Hair",
                                            .name = hair});
    }

    // Things in places that aren't loaded.
    const CustomizableInfo* TryGetCustomizableInfo(const std::string& id) override {
        const auto found = std::ranges::find(elsewhere, id, &CustomizableInfo::id);
        return found == elsewhere.end() ? nullptr : &*found;
    }
    std::vector<CustomizableInfo> elsewhere;

    // The interfaces that StoryReloader uses after a jump.
    bool WillRun() const override { return false; }
    Routine Run() override { co_return; }
    void MarkDirty() override { ++lookedForScenes; }
    Routine RunHomeFlow() override { co_return; }
    MainView* GetMainView() const override { return nullptr; }
    bool IsMainView(const IView&) const override { return false; }
    void CreateMainView() override {}
    void DisableMainView() override {}
    void EnableMainView() override {}
    int lookedForScenes = 0;

    SceneStage stage;
    CutsceneInfoDatabase scenes;
    CustomizablesRegistry customizables;
    CustomizationModel choices{document};
    CustomizableConditionLogic condition{choices};
    TaskCheatingCustomizableRegistry cheatingRegistry{customizables, *this};
    CharactersCustomizationController clothes{choices};
    CharactersController people{clothes, customizables, nullptr};
    StoryWork work;
    StoryReloader reloader{work, model, *this, *this, *this};
    ActionHistoryExtractor history{stage};
    CharacterCustomizablesRegistry dressed{*this, *this};
    const CustomizablesUnlockerServices services{choices,
                                                 history,
                                                 cheatingRegistry,
                                                 people,
                                                 document,
                                                 dressed,
                                                 stage.system.conditionLogicRegistry,
                                                 work};
    CustomizablesUnlockerFactory unlockers{services};
    TaskJumper jumper{model, trees.factory, unlockers, reloader};
};

// A room in which each scene but the first changes something.
struct PlayedRoom : PlayedStory {
    PlayedRoom()
        : PlayedStory({{"A", "letter*, table < letter, seat < table, hair < seat"}, {"B", "x"}}) {
        Offer("table", {"-broken", "oak", "painted"});
        Offer("seat", {"chair", "sofa"});
        Write("A/table", "table");
        Write("A/seat", "seat=sofa?table=painted seat=chair?table=oak");
        Write("A/hair", "WrennaHair");
        Play("A");
    }

    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        return std::unexpected("There is no " + path);
    }};
};
