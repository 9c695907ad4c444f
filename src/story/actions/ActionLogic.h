// What a record of a scene does. A new kind of record is one file with two classes,
//
//   struct GiveStarActionData : ActionData { … };
//   class GiveStarActionLogic final : public ActionLogic<GiveStarActionData> { … };
//
// and one line in its room's Register.cpp: see ActionRegistration.h.
#pragma once
#include "CutsceneData.h"
#include "foundation/fibers/routine.h"

#include <typeindex>
#include <typeinfo>
#include <utility>

class Cutscene;

// One record in one play of a scene. One logic serves all records of its kind, also side by side
// and in several scenes at once, so what a play makes belongs in here.
class ActionRun {
public:
    ActionRun(Cutscene& scene, const ActionData& data, int number)
        : scene(scene), data(data), number(number) {}
    ActionRun(ActionRun&&) = default;

    Cutscene& scene;
    const ActionData& data;
    const int number;         // its place in the document, from 0
    bool isSkipping = false;  // when Run began; OnSkip tells of later ones

    // Made when it's first asked for, gone after the clean-up.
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

// A logic as the player of scenes sees it. Write an ActionLogic<T>, which knows its record.
struct IActionLogic {
    virtual ~IActionLogic() = default;
    virtual std::type_index DataType() const = 0;

    virtual Routine PreloadAnyAssets(ActionRun& run) = 0;
    virtual Routine PrepareAny(ActionRun& run) = 0;
    virtual Routine RunAny(ActionRun& run) = 0;
    virtual void CleanupAny(ActionRun& run) = 0;
    virtual bool CanSkipAny(ActionRun& run) = 0;
    virtual void OnSkipAny(ActionRun& run) = 0;
    virtual void OnInterruptedSkipAny(ActionRun& run) = 0;

    // It only waits for the player, and nothing moves by it.
    virtual bool WaitsAny(ActionRun& run) = 0;

    // False: a skip stops at every record of this kind. Asked in each frame, as CanSkip is.
    virtual bool IsUserSkippable() const { return true; }
};

// The record and its run outlive all that a logic does with them.
template <class T> struct ActionLogic : IActionLogic {
    using Data = T;

    // For every record before the first one runs, in their order, each to its end.
    virtual Routine PreloadAssets(const T&, ActionRun&) { co_return; }
    // Right before it runs.
    virtual Routine Prepare(const T&, ActionRun&) { co_return; }
    // While the scene is skipped, it's stepped again and again within one frame, so it should end
    // without waiting for anything but time.
    virtual Routine Run(const T& data, ActionRun& run) = 0;
    // The scene is skipped: right before Run, or while it goes on. It is also told so when the
    // scene ends while it still runs beside it.
    virtual void OnSkip(const T&, ActionRun&) {}
    // After the scene, however it ended, also for a record that never ran.
    virtual void Cleanup(const T&, ActionRun&) {}

    virtual bool CanSkip(const T&, ActionRun&) { return IsUserSkippable(); }
    virtual void OnInterruptedSkip(const T&, ActionRun&) {}  // a skip has stopped here

    // Asked while it runs. The machine rests as long as all that run say so; what else moves then,
    // such as a view, asks for its frames by itself.
    virtual bool Waits(const T&, ActionRun&) { return false; }

    std::type_index DataType() const final { return typeid(T); }
    Routine PreloadAnyAssets(ActionRun& run) final { return PreloadAssets(Of(run), run); }
    Routine PrepareAny(ActionRun& run) final { return Prepare(Of(run), run); }
    Routine RunAny(ActionRun& run) final { return Run(Of(run), run); }
    void CleanupAny(ActionRun& run) final { Cleanup(Of(run), run); }
    bool CanSkipAny(ActionRun& run) final { return CanSkip(Of(run), run); }
    void OnSkipAny(ActionRun& run) final { OnSkip(Of(run), run); }
    void OnInterruptedSkipAny(ActionRun& run) final { OnInterruptedSkip(Of(run), run); }
    bool WaitsAny(ActionRun& run) final { return Waits(Of(run), run); }

private:
    static const T& Of(const ActionRun& run) { return dynamic_cast<const T&>(run.data); }
};

// Markers of logics. Never skipped, and a skip ends here without telling anybody:
struct IUnskippableActionLogic {
    virtual ~IUnskippableActionLogic() = default;
};

// Of the records that run side by side, only one may have such a logic: the next one ends it.
struct IActionLogicSolo {
    virtual ~IActionLogicSolo() = default;
    // Told to the next one's logic, right before the first is ended.
    virtual void OnInterrupt(ActionRun& interrupted, ActionRun& next) = 0;
};

struct IActionLogicRegistry {
    virtual ~IActionLogicRegistry() = default;
    virtual void Register(IActionLogic& actionLogic) = 0;  // in place of the one there is
    // By the record's own class. None: the player passes over it.
    virtual IActionLogic* GetLogic(const ActionData& actionData) const = 0;
};
