// Records of scenes for the messages that people write to each other.
#pragma once
#include "foundation/records/marks.h"
#include "story/actions/ActionLogic.h"

struct IStoryTextMessageViewController;

// How a message's paper looks, and to which side it's shifted.
NAMED_ENUM(StoryTextMessageType, Sender, Recipient)
// The side of the screen that shows all messages.
NAMED_ENUM(StoryTextMessagePosition, Left, Right)

struct StoryTextMessageActionData : ActionData {
    std::string Text;
    std::string SpeakerId;  // messages are only shown if StoryTextMessageCharacters has this id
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
    bool IsWaiting(const StoryTextMessageActionData& data, ActionRun& run) override;

private:
    struct Skip {
        bool isRequested = false;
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
