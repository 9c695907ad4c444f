// Looks for errors in content/, even in screens that nobody has opened.
#include "BoxesCheck.h"
#include "CalendarCheck.h"
#include "ChoicesCheck.h"
#include "CollectionsCheck.h"
#include "FeaturesCheck.h"
#include "ItemsCheck.h"
#include "MinigamesCheck.h"
#include "TalkCheck.h"
#include "TextFitCheck.h"
#include "board/game/BoardAssets.h"
#include "board/game/UnplayableLevels.h"
#include "board/goals/SpreaderGoalLogic.h"
#include "board/level/LevelData.h"
#include "board/level/LevelFaults.h"
#include "board/puzzles/PhysicsPuzzleTemplates.h"
#include "board/targets/TargetEvaluators.h"
#include "boot/di/DIContainer.h"
#include "boot/start/Modules.h"
#include "cloud/assets/PackedArchives.h"
#include "diagnostics/frames/FrameRateContexts.h"
#include "engine/canvas/button.h"
#include "engine/canvas/look.h"
#include "engine/draw/cameras/ornament.h"
#include "engine/draw/picture.h"
#include "engine/files/roots.h"
#include "engine/host/register.h"
#include "engine/motion/clip_player.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"
#include "rewards/core/RewardView.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "service/CalendarFile.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/animation/reactions/CharacterReactions.h"
#include "story/media/ButtonSounds.h"
#include "story/media/SoundEffectTrigger.h"
#include "ui/toolkit/forms/UIInputField.h"
#include "ui/toolkit/input/UIButton.h"
#include "ui/views/elements/ElementIds.h"
#include "ui/views/elements/ElementsAnimator.h"
#include "ui/views/stack/IView.h"
#include "ui/views/tutorials/TutorialDefinition.h"
#include "ui/views/tutorials/TutorialStepContent.h"

#include <gtest/gtest.h>

namespace {
// The board's rules don't use the engine, so they read their files themselves.
template <class T> std::string FaultOf(std::string_view text) {
    const auto read = T::Read(text);
    return read ? "" : read.error();
}

const std::string folder = SOURCE_FOLDER "/content";

// The game ignores unknown members, because levels may be newer than itself. Here they are errors.
std::string FaultOfLevel(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return document.error();
    LevelData level;
    std::vector<std::string> problems;
    document->Top().Read(memberType<LevelData>, &level, problems);
    return problems.empty() ? FaultOf<LevelData>(text) : problems.front();
}

std::string FaultOfMainLevel(std::string_view text) {
    static const auto assets = BoardAssets::Load(folder);
    if (!assets) return assets.error();
    if (std::string fault = FaultOfLevel(text); !fault.empty()) return fault;
    const auto level = LevelData::Read(text);
    const std::string unknown = LevelFaults::FindUnknownPiece(**level, assets->definitions);
    if (!unknown.empty()) return "there is no piece \"" + unknown + "\"";
    if (const std::string why = FindLevelProblem(**level, *assets); !why.empty()) return why;
    if (const auto bare = FindUnreachableCell(**level, assets->definitions))
        return "nothing can cover the cell at " + bare->ToString() + ", as its goal asks for";
    if (const std::string none = LevelFaults::FindGoalWithoutPieces(**level); !none.empty())
        return "its goal is to clear all \"" + none + "\", but the board has none to count";
    if (LevelFaults::HasPortalLoop(**level)) return "its portals lead in a circle";
    return LevelFaults::HasSingleColour(**level) ? "with a single colour it never rests" : "";
}

bool IsSwitchedOn(const Node& node) {
    return node.ActiveSelf() && (!node.Parent() || IsSwitchedOn(*node.Parent()));
}

bool IsOrnament(const Node& node) {
    return node.Find<Ornament>() || (node.Parent() && IsOrnament(*node.Parent()));
}

// Views that wait for a press mustn't ask for the full frame rate all the time, because the machine
// would never rest while the player thinks. The ribbon after a win disappears by itself.
void ExpectToLetTheMachineRest(const std::string& path, const Node& original) {
    if (!original.Find<IView>() || !original.FindBelow<Button>(Search::All) ||
        path == "LevelCompleted/LevelCompletedBreakerView")
        return;
    for (const auto* const one : original.FindAllBelow<HighPerformanceUIElement>(Search::All))
        EXPECT_FALSE(IsSwitchedOn(one->Owner()))
            << path << ": " << one->Owner().Path() << " always asks for all frames";
    for (const auto* const one : original.FindAllBelow<ClipPlayer>(Search::All))
        EXPECT_FALSE(one->MovesForEver() && IsSwitchedOn(one->Owner()) && !IsOrnament(one->Owner()))
            << path << ": " << one->Owner().Path()
            << " never rests, and all ornaments move with it: it also needs an Ornament";
}

// If a clip changes nothing, things that should fade or move appear or disappear at once.
void ExpectClipsToChangeSomething(const std::string& path, const Node& original) {
    for (const auto* const one : original.FindAllBelow<ClipPlayer>(Search::All))
        if (const Node* const idle = one->FindNodeWithoutComponent())
            ADD_FAILURE() << path << ": a clip of " << one->Owner().Path()
                          << " changes a component that " << idle->Path() << " doesn't have";
}

// In views that open presents, items that no counter takes would be left over.
void ExpectToCatchAllItems(const std::string& path, const Node& original) {
    const auto opensPresents = [](const ElementsPivot* place) {
        return place->ElementId() == ElementIds::RewardWidget;
    };
    if (!original.Find<RewardView>() &&
        std::ranges::none_of(original.FindAllBelow<ElementsPivot>(Search::All), opensPresents))
        return;
    EXPECT_TRUE(std::ranges::any_of(
        original.FindAllBelow<IRewardTransactionTarget>(Search::All),
        [](const auto* target) { return target->GetGameItemId() == GameItemId(); }))
        << path << ": items without a counter have nothing to fly to";
}

// People ignore animations that they don't have, and would stand there as if they didn't care.
void ExpectToKnowItsReactions(const std::string& path, const Node& original) {
    const auto* const animator = original.Find<CharacterAnimator>();
    if (!animator) return;
    for (const auto* const user : original.FindAllBelow<ICharacterAnimationUsageProvider>())
        for (const std::string& id : user->AnimationIds())
            EXPECT_TRUE(animator->HasAnimation(id)) << path << ": " << id;
}

// Tutorials refer to elements of views by their paths.
void ExpectTutorialsToFindTheirElements(const std::string& viewName, IView& view) {
    for (const auto& tutorial : TutorialDatabase().RegisteredTutorials())
        for (const auto& step : tutorial.steps) {
            if (step.viewName != viewName) continue;
            const Node* const content =
                Templates::Current().FindOriginal(step.tutorialStepContentName);
            ASSERT_TRUE(content) << tutorial.name;
            for (const auto* const one :
                 content->FindAllBelow<ITutorialElementViewPath>(Search::All))
                EXPECT_TRUE(one->FindElement(view)) << tutorial.name << one->ViewElementPath();
        }
}

struct Visitor final : IContentVisitor {
    void VisitTemplate(const std::string& path, Node& original) override {
        const auto listen = [&path](const auto& components) {
            for (const Component* const one : components)
                if (!one->Owner().template Find<ButtonSoundTrigger>() &&
                    !one->Owner().template Find<SoundEffectTrigger>())
                    ADD_FAILURE() << path << ": no sound when pressing " << one->Owner().Path();
        };
        listen(original.FindAllBelow<Button>(Search::All));
        listen(original.FindAllBelow<Toggle>(Search::All));
        std::vector<UIButton*> older = original.FindAllBelow<UIButton>(Search::All);
        std::erase_if(older, [](const UIButton* one) {
            return one->Owner().FindBelow<UIInputField>(Search::All);
        });
        listen(older);
        ExpectToLetTheMachineRest(path, original);
        ExpectClipsToChangeSomething(path, original);
        ExpectToCatchAllItems(path, original);
        ExpectToKnowItsReactions(path, original);
        choices.VisitTemplate(path, original);
        items.VisitTemplate(path, original);
        if (IView* const view = original.Find<IView>())
            ExpectTutorialsToFindTheirElements(
                *views.insert(path.substr(path.rfind('/') + 1)).first, *view);
    }
    void VisitData(const std::string& path, const MemberType& type, void* record) override {
        choices.VisitData(path, type, record);
        collections.VisitData(path, type, record);
        items.VisitData(path, type, record);
        fitting.VisitData(path, type, record);
        boxes.VisitData(path, type, record);
    }

    ChoicesCheck choices{CONTENT_FOLDER "/shipped/ContentManifest.assetbundle"};
    CollectionsCheck collections;
    ItemsCheck items;
    TextFitCheck fitting;
    BoxesCheck boxes;
    std::set<std::string> views;
};

void ExpectTutorialsToHaveTheirViews(const std::set<std::string>& views) {
    const Templates templates(ReadFilesBelow(folder));
    for (const auto& tutorial : TutorialDatabase().RegisteredTutorials())
        for (const auto& step : tutorial.steps)
            EXPECT_TRUE(views.contains(step.viewName)) << tutorial.name;
}
}  // namespace

TEST(Content, IsWithoutFaults) {
    RegisterEngine();
    DIContainer container;
    RegisterRooms(container);
    AddTextFiles("EngineSettings", FaultOf<GameBoardSettings>);
    AddTextFiles("GameBoard/PieceDefinitions", FaultOf<PieceDefinitions>);
    AddTextFiles("TargetEvaluators", FaultOf<TargetEvaluators>);
    AddTextFiles("GameBoardPhysicsPuzzles/", FaultOf<PhysicsPuzzleTemplates>);
    AddTextFiles("levels/main/", FaultOfMainLevel);
    AddTextFiles("levels/", FaultOfLevel);
    AddTextFiles("Service/Calendar/", CalendarFile::FindError);
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    fileRoots.content = folder;  // single pictures are looked for there
    NodeTree tree;
    ASSERT_TRUE(Templates(ReadFilesBelow(folder)).FindData<Look>("look"));
    Visitor visitor;
    const auto tell = [](const auto& faults) {
        for (const std::string& fault : faults) ADD_FAILURE() << fault;
    };
    tell(CheckContent(folder, &visitor, PackedArchives(CONTENT_FOLDER)));
    tell(CalendarCheck::Faults(folder));
    tell(TalkCheck::Faults(folder));
    // The content of a broken file would be reported as missing everywhere.
    if (HasFailure()) return;
    tell(visitor.choices.Faults());
    tell(visitor.collections.Faults(folder));
    tell(visitor.items.Faults());
    tell(visitor.boxes.Faults(folder));
    tell(visitor.fitting.Faults(folder, CONTENT_FOLDER "/fonts"));
    tell(FeaturesCheck::Faults(folder));
    tell(MinigamesCheck::Faults(folder));
    ExpectTutorialsToHaveTheirViews(visitor.views);
}
