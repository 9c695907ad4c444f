// Records of scenes: what people write to each other, one below the other.
#pragma once
#include "foundation/records/marks.h"
#include "story/actions/ActionLogic.h"

struct IStoryTextMessageViewController;

NAMED_ENUM(StoryTextMessageType, Sender,
           Recipient)                              // how the paper looks, and to which side it lies
NAMED_ENUM(StoryTextMessagePosition, Left, Right)  // of the screen, for all of them

struct StoryTextMessageActionData : ActionData {
    std::string Text;
    std::string SpeakerId;  // of the table; whoever isn't in there writes nothing
    StoryTextMessageType MessageType = StoryTextMessageType::Recipient;
    StoryTextMessagePosition Position = StoryTextMessagePosition::Left;
    void Members(MemberList& m) override;
};

class StoryTextMessageActionLogic final : public ActionLogic<StoryTextMessageActionData> {
public:
    explicit StoryTextMessageActionLogic(IStoryTextMessageViewController& viewController)
        : viewController_(viewController) {}
    Routine Run(const StoryTextMessageActionData& data, ActionRun& run) override;
    void Cleanup(const StoryTextMessageActionData& data, ActionRun& run) override;
    void OnSkip(const StoryTextMessageActionData& data, ActionRun& run) override;
    bool Waits(const StoryTextMessageActionData& data, ActionRun& run) override;

private:
    struct Skip {
        bool isAsked = false;
    };
    IStoryTextMessageViewController& viewController_;
};

struct CloseStoryTextMessagesActionData : ActionData {};

class CloseStoryTextMessagesActionLogic final
    : public ActionLogic<CloseStoryTextMessagesActionData> {
public:
    explicit CloseStoryTextMessagesActionLogic(IStoryTextMessageViewController& viewController)
        : viewController_(viewController) {}
    Routine Run(const CloseStoryTextMessagesActionData& data, ActionRun& run) override;

private:
    IStoryTextMessageViewController& viewController_;
};
