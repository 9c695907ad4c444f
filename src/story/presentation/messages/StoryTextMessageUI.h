// One message: a slip of paper that grows with its text.
#pragma once
#include "StoryTextMessageActions.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/values/curve.h"

class StoryTextMessageUI final : public Component {
public:
    void Members(MemberList& m) override;
    void Init(const std::string& character, const std::string& body, StoryTextMessageType style);

    // Run by the view that shows the message.
    Routine Show();
    Routine Hide();
    bool IsHidden() const { return isHidden_; }

    float XOffset() const { return xOffset_; }
    float Height() const;  // as it's shown, with its scale

private:
    Routine Scale(Curve curve, float end);

    Ref<Text> nameText_, bodyText_;
    Ref<Node> senderPivot_, receiverPivot_;  // paper for sent and received messages
    float minHeight_ = 100;                  // added to the height of the text
    float leftRightBubbleOffset_ = 20, leftRightTextOffset_ = 10;
    Curve showScaleCurve_, hideAnimationCurve_;
    Colour textColorSender_, textColorReceiver_;

    float xOffset_ = 0;
    bool isHidden_ = false;
};
