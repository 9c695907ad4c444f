/*
 * Replaces the steps of a level flow that would need a player. The constructor puts four factories
 * in front of the usual ones, and the steps they create work with a single script. The consumer
 * and the completed flow wrap the step that would have been used without them, while the attempt
 * and the pre-attempt stand on their own.
 */
#include "ScriptedSteps.h"

#include "foundation/console/commands.h"

namespace {
Routine AnswerAtOnce(bool answer, EnumeratorResult<bool> result) {
    result.value = answer;
    co_return;
}

// Takes and returns lives as usual. If none is left, doesn't wait for a refill or buy one.
class ScriptedConsumer : public ILevelSessionConsumer {
public:
    ScriptedConsumer(VisitScript& script, std::unique_ptr<ILevelSessionConsumer> real)
        : script_(script), wrappedStep_(std::move(real)) {}
    bool RequiresRefillBeforePlaying() const override {
        return wrappedStep_->RequiresRefillBeforePlaying();
    }
    // Answers false at once, and leaves the reason for the message about unused outcomes.
    Routine Refill(EnumeratorResult<bool> succeeded) override {
        script_.endReason = "no life is left";
        return AnswerAtOnce(false, std::move(succeeded));
    }
    void Consume() override { wrappedStep_->Consume(); }
    void ReturnConsumeItem() override { wrappedStep_->ReturnConsumeItem(); }

private:
    VisitScript& script_;
    const std::unique_ptr<ILevelSessionConsumer> wrappedStep_;
};

// Decides whether the player leaves before the attempt begins.
class ScriptedPreAttempt : public ILevelFlowPreAttempt {
public:
    explicit ScriptedPreAttempt(VisitScript& script) : script_(script) {}
    Routine Run(PreAttemptData&, ILevelSessionDataWriter&,
                EnumeratorResult<bool> wasAbandoned) override {
        // Looks at the next outcome without taking it. Given a LeftPreAttempt and then a Won, the
        // first run takes the LeftPreAttempt and reports that the player left; the next run leaves
        // the Won in place, for ScriptedAttempt to take.
        const bool leaves = script_.Next().result == LevelSessionResult::LeftPreAttempt;
        if (leaves) script_.Use();
        // Written in both cases, as a default. Later steps can replace it with a more exact
        // reason.
        script_.endReason = "the player has left";
        return AnswerAtOnce(leaves, std::move(wasAbandoned));
    }

private:
    VisitScript& script_;
};

// Grants the level's own rewards, but skips the celebration with its coins. ScriptedAttempt chooses
// what comes next.
class ScriptedCompletedFlow : public ICompletedLevelFlow {
public:
    explicit ScriptedCompletedFlow(std::unique_ptr<ICompletedLevelFlow> real)
        : wrappedStep_(std::move(real)) {}
    void GiveRewards(const LevelPlayingContext& context) override {
        PrintLine("step GiveRewards");
        wrappedStep_->GiveRewards(context);
    }
    Routine Run(LevelPlayingContext, ILevelSessionDataWriter&,
                ILevelAttemptViewController&) override {
        // The lambda must not capture anything: it's gone when this method returns, while the
        // coroutine it started may still have to run.
        return [] -> Routine { co_return; }();
    }

private:
    const std::unique_ptr<ICompletedLevelFlow> wrappedStep_;
};
}  // namespace

// The factories' functions keep a pointer to this object, and the lists are given its members, so
// it must stay at the same address while levels can be created.
ScriptedSteps::ScriptedSteps(const ScriptedStepLists& lists,
                             const ScriptedAttemptServices& services)
    : attemptFlows_(script,
                    [this, services](const LevelPlayingContext&) {
                        // Reads the script when an attempt is created, not when the factory is:
                        // Visit fills it in later.
                        return std::make_unique<ScriptedAttempt>(services, *script);
                    }),
      consumers_(script,
                 [this, &all = lists.consumers](const LevelPlayingContext& context) {
                     // Asks the list for the consumer it would otherwise have made. Without the
                     // exclusion, this factory, being in front, could be chosen again and call
                     // itself without end.
                     return std::make_unique<ScriptedConsumer>(
                         *script, all.CreateExcluding(&consumers_, context));
                 }),
      preAttempts_(script,
                   [this](const LevelPlayingContext&) {
                       return std::make_unique<ScriptedPreAttempt>(*script);
                   }),
      completedFlows_(script,
                      [this, &all = lists.completedFlows](const LevelPlayingContext& context) {
                          return std::make_unique<ScriptedCompletedFlow>(
                              all.CreateExcluding(&completedFlows_, context));
                      }) {
    // Done in the body, when all four factories are complete, so the lists never get one that is
    // still being built.
    lists.attemptFlows.RegisterInFront(attemptFlows_);
    lists.consumers.RegisterInFront(consumers_);
    lists.preAttempts.RegisterInFront(preAttempts_);
    lists.completedFlows.RegisterInFront(completedFlows_);
}
