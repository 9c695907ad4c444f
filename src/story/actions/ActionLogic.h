// A scene is a list of records. A logic implements what the records of one kind do. To add a new
// kind, write two classes in one file:
//
//   struct GiveStarActionData : ActionData { … };
//   class GiveStarActionLogic final : public ActionLogic<GiveStarActionData> { … };
//
// and add a line to the Register.cpp of its room, see ActionRegistration.h.
#pragma once
#include "CutsceneData.h"
#include "foundation/fibers/routine.h"

#include <typeindex>
#include <typeinfo>
#include <utility>

class Cutscene;

// One record in one play of a scene. A logic serves all records of its kind, even several at once,
// so anything that belongs to a single play goes in here.
class ActionRun {
public:
    ActionRun(Cutscene& scene, const ActionData& data, int number)
        : scene(scene), data(data), number(number) {}
    ActionRun(ActionRun&&) = default;

    Cutscene& scene;
    const ActionData& data;
    const int number;         // index in CutsceneData::Actions()
    bool isSkipping = false;  // as of the start of Run; OnSkip reports later skips

    // Created on first use, deleted after Cleanup.
    template <class T> T& State() {
        for (const auto& [type, state] : states_)
            if (*type == typeid(T)) return *static_cast<T*>(state.get());
        return *static_cast<T*>(
            states_.emplace_back(&typeid(T), std::make_shared<T>()).second.get());
    }
    void ForgetState() { states_.clear(); }

private:
    std::vector<std::pair<const std::type_info*, std::shared_ptr<void>>> states_;
};

// The interface that the cutscene player uses. Derive your logic from ActionLogic<T> instead, which
// passes you the record as a T.
struct IActionLogic {
    virtual ~IActionLogic() = default;
    virtual std::type_index DataType() const = 0;

    virtual Routine PreloadActionAssets(ActionRun& run) = 0;
    virtual Routine PrepareAction(ActionRun& run) = 0;
    virtual Routine RunAction(ActionRun& run) = 0;
    virtual void CleanupAction(ActionRun& run) = 0;
    virtual bool CanSkipAction(ActionRun& run) = 0;
    virtual void OnActionSkip(ActionRun& run) = 0;
    virtual void OnInterruptedActionSkip(ActionRun& run) = 0;

    // Returns true while the record only waits for the player.
    virtual bool IsActionWaiting(ActionRun& run) = 0;

    // If false, a skip stops at every record of this kind.
    virtual bool IsUserSkippable() const { return true; }
};

// The record and its run exist at least until Cleanup returns, so routines may refer to them.
template <class T> struct ActionLogic : IActionLogic {
    using Data = T;

    // Called for all records, one after another, before the first one runs.
    virtual Routine PreloadAssets(const T&, ActionRun&) { co_return; }
    // Called before Run, if the record's conditions hold.
    virtual Routine Prepare(const T&, ActionRun&) { co_return; }
    // During a skip, Run is stepped many times within one frame. So it may count down time, but
    // shouldn't wait for anything else.
    virtual Routine Run(const T& data, ActionRun& run) = 0;
    // Called if the scene is skipped: right before Run, or while it runs. Also called if the record
    // still runs in parallel after the scene's last record.
    virtual void OnSkip(const T&, ActionRun&) {}
    // Called after the scene, however it ended, even if the record never ran.
    virtual void Cleanup(const T&, ActionRun&) {}

    virtual bool CanSkip(const T&, ActionRun&) { return IsUserSkippable(); }
    virtual void OnInterruptedSkip(const T&, ActionRun&) {}  // a skip has stopped here

    // Return true while the record only waits for the player. If all running records do, the game
    // draws fewer frames; anything that still moves, such as a view, must request all frames
    // itself.
    virtual bool IsWaiting(const T&, ActionRun&) { return false; }

    std::type_index DataType() const final { return typeid(T); }
    Routine PreloadActionAssets(ActionRun& run) final { return PreloadAssets(DataOf(run), run); }
    Routine PrepareAction(ActionRun& run) final { return Prepare(DataOf(run), run); }
    Routine RunAction(ActionRun& run) final { return Run(DataOf(run), run); }
    void CleanupAction(ActionRun& run) final { Cleanup(DataOf(run), run); }
    bool CanSkipAction(ActionRun& run) final { return CanSkip(DataOf(run), run); }
    void OnActionSkip(ActionRun& run) final { OnSkip(DataOf(run), run); }
    void OnInterruptedActionSkip(ActionRun& run) final { OnInterruptedSkip(DataOf(run), run); }
    bool IsActionWaiting(ActionRun& run) final { return IsWaiting(DataOf(run), run); }

private:
    static const T& DataOf(const ActionRun& run) { return dynamic_cast<const T&>(run.data); }
};

// Marks a logic whose records are never skipped. A skip ends at them, but OnInterruptedSkip isn't
// called.
struct IUnskippableActionLogic {
    virtual ~IUnskippableActionLogic() = default;
};

// Only one record whose logic has this marker runs at a time: when the next one begins, the one
// before is ended.
struct IActionLogicSolo {
    virtual ~IActionLogicSolo() = default;
    // Called on the logic of the next record, right before the interrupted record is ended.
    virtual void OnInterrupt(ActionRun& interrupted, ActionRun& next) = 0;
};

struct IActionLogicRegistry {
    virtual ~IActionLogicRegistry() = default;
    virtual void Register(IActionLogic& actionLogic) = 0;  // replaces an earlier one for this kind
    // Looks for the record's exact class. Null if no logic is registered for it; the record is then
    // ignored.
    virtual IActionLogic* GetLogic(const ActionData& actionData) const = 0;
};
