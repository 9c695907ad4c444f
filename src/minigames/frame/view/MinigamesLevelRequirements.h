// Levels of minigames can require that the player has reached a main level: see
// "MinigamesLevelRequirements" in the configuration. Players who haven't are told so, and can go to
// their next main level.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "minigames/frame/ILevelRequirementHandler.h"
#include "ui/views/stack/GenericView.h"

#include <optional>
#include <vector>

class Image;
class Text;
struct ILevelFlowStarter;
struct IMainProgressionModel;
struct ITaskActionRunner;
struct IViewStack;
template <class T> struct IConfigGetter;

// One row: the minigame level opens once the player's next main level is at least
// MainProgressionToReach. With 1 there, the level is open from a progress of 0.
struct MainProgressionLevelRequirement {
    int MinigameLevelNumber = 0, MainProgressionToReach = 0;  // both from 1
    void Members(MemberList& m);
};

struct MinigameLevelRequirements {
    // Has to equal the minigame's Id() exactly, or the rows below are never found.
    std::string GameId;
    // Needs no particular order, since rows are searched by level number. Levels without a row are
    // open.
    std::vector<MainProgressionLevelRequirement> MainProgressionRequirements;
    void Members(MemberList& m);
};

struct MinigamesLevelRequirementConfig {
    std::vector<MinigameLevelRequirements> MinigameRequirements;
    void Members(MemberList& m);
};

// Carries text that is already translated and filled in, so the handler can show it without
// knowing what kind of requirement it came from.
struct LevelRequirementDescription {
    std::string Description;  // for the player
};

// Implemented by a single kind of requirement and by the registry that combines them, so the
// handler can work with either.
struct ILevelRequirementLogic {
    virtual ~ILevelRequirementLogic() = default;
    // Returns what the player still has to do, or nothing.
    virtual std::optional<LevelRequirementDescription> FindUnmet(
        const LevelRequirementHandlerContext& context) const = 0;
};

// Reads the configuration and the progress anew in each call and keeps no result, so progress made
// in between counts the next time.
class MainProgressionLevelRequirementLogic final : public ILevelRequirementLogic {
public:
    MainProgressionLevelRequirementLogic(
        const IConfigGetter<MinigamesLevelRequirementConfig>& config,
        const IMainProgressionModel& progression)
        : config_(config), progression_(progression) {}
    std::optional<LevelRequirementDescription> FindUnmet(
        const LevelRequirementHandlerContext& context) const override;

private:
    const IConfigGetter<MinigamesLevelRequirementConfig>& config_;
    const IMainProgressionModel& progression_;
};

// Other kinds of requirements can also be registered. Players only see the first one that they
// don't meet.
class LevelRequirementLogicRegistry final : public ILevelRequirementLogic {
public:
    // Stores only the address, so the logic must outlive the registry. Requirements that should be
    // shown first must be registered first.
    void Register(const ILevelRequirementLogic& logic) { logics_.push_back(&logic); }
    std::optional<LevelRequirementDescription> FindUnmet(
        const LevelRequirementHandlerContext& context) const override;

private:
    // Not owned, in order of registration. While it's empty, no level has an unmet requirement.
    std::vector<const ILevelRequirementLogic*> logics_;
};

class MinigamesLevelRequirementView final : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Show(const std::string& reason, const IMinigame& minigame);

    // Raised by the actions of the template. The view doesn't close itself or start anything: the
    // handler listens to both while it shows the view.
    Event<> CloseClicked, PlayClicked;

private:
    Ref<Text> reasonLabel_;
    Ref<Image> iconImage_;
};

class MinigamesLevelRequirementHandler final : public ILevelRequirementHandler {
public:
    MinigamesLevelRequirementHandler(const ILevelRequirementLogic& logic, IViewStack& viewStack,
                                     ITaskActionRunner& taskActionRunner,
                                     ILevelFlowStarter& levelFlowStarter)
        : logic_(logic),
          viewStack_(viewStack),
          taskActionRunner_(taskActionRunner),
          levelFlowStarter_(levelFlowStarter) {}
    // Fills in RequirementsWereMet before it waits for anything, but ExitMinigames only once the
    // view has been answered. The caller should therefore read the result after the routine has
    // ended.
    Routine RequirementsMet(LevelRequirementHandlerContext context,
                            EnumeratorResult<LevelRequirementResult> result) override;

private:
    const ILevelRequirementLogic& logic_;
    IViewStack& viewStack_;
    ITaskActionRunner& taskActionRunner_;
    ILevelFlowStarter& levelFlowStarter_;
};

// Ties the parts together: the handler asks the registry, and the registry asks mainProgression.
// Both links are addresses of members of this object, so it must stay where it was constructed. A
// copy would still refer to the parts of the original.
struct MinigamesLevelRequirementSystem {
    MinigamesLevelRequirementSystem(const IConfigGetter<MinigamesLevelRequirementConfig>& config,
                                    const IMainProgressionModel& progression, IViewStack& viewStack,
                                    ITaskActionRunner& taskActionRunner,
                                    ILevelFlowStarter& levelFlowStarter)
        : mainProgression(config, progression),
          minigamesLevelRequirementHandler(registry, viewStack, taskActionRunner,
                                           levelFlowStarter) {
        // Done in the body, when all members exist. Further kinds of requirements can be added to
        // the registry later, and come after this one.
        registry.Register(mainProgression);
    }

    LevelRequirementLogicRegistry registry;
    MainProgressionLevelRequirementLogic mainProgression;
    MinigamesLevelRequirementHandler minigamesLevelRequirementHandler;
};
