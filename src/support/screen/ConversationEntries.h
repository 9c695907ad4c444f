// Entries of the conversation: each message, and what came with it. Each kind has a template.
// Entries are rendered once, and replaced when the list is built again.
#pragma once
#include "foundation/fibers/routine.h"
#include "support/talk/Message.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/widgets/TextureQuads.h"

#include <map>

class UISprite;
struct IUrlCacher;

namespace support {
// An entry that is as high as its text needs.
class TextEntry : public Component {
public:
    void Members(MemberList& m) override;

protected:
    float SetText(std::string text, float width) const;  // returns its height
    void SetHeight(float height) const;

    Ref<UILabel> messageLabel_;
    float verticalMarginValue_ = 0;  // extra height around the texts
};

class GreetingMessageRenderer : public TextEntry {
public:
    void GreetUser(const std::string& name, float renderWidth) const;
};

// Switches between the original text and its translation.
class Toggle : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetIsOn(bool isOn);
    Event<bool> Toggled;

private:
    Ref<Node> onImage_, offImage_;
    bool isOn_ = false;
};

// Shows that a message has a gift, or that the gift has been claimed.
class MessageAttachmentRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const std::vector<Attachment>& attachments);
    Event<> AttachmentClicked;

private:
    Ref<Node> gift_, checkmark_;
    bool canBeClaimed_ = false;
};

class MessageRenderer : public TextEntry {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const Message& message, float renderWidth, bool useAutoTranslatedField);

    Event<const Message&> Clicked;
    Event<bool> Toggled;
    Event<> AttachmentClicked;

private:
    float UpdateTranslateButton(bool isOn);  // returns its height, 0 if hidden

    Message message_;
    Ref<UILabel> dateLabel_;
    Ref<Toggle> translateButton_;                         // null on the player's messages
    Ref<MessageAttachmentRenderer> attachmentsRenderer_;  // null on the player's messages
    Connection toggled_, attachmentClicked_;
};

// Pictures that are already loaded, by URL. They outlive the entries that show them.
using LoadedImages = std::shared_ptr<std::map<std::string, std::shared_ptr<const Texture>>>;

class ImageMessageRenderer : public Component {
public:
    static constexpr float MARGIN_WIDTH = 25;

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const Message& message, const FileAttachment& image, float renderWidth,
                std::shared_ptr<IUrlCacher> cacher, LoadedImages loaded);
    Event<> Selected;

private:
    static Routine Load(Ref<ImageMessageRenderer> entry, std::string url,
                        std::shared_ptr<IUrlCacher> cacher, LoadedImages loaded);
    void ShowImage(std::shared_ptr<const Texture> image) const;

    Ref<UITextureQuad> imageQuad_;
    Ref<Node> loadingIndicator_;
    Ref<UILabel> dateLabel_;
    float renderWidth_ = 0;
    bool isFromPlayer_ = false;
};

class FileMessageRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const FileAttachment& file) const;
    Event<> Selected;

private:
    Ref<UISprite> iconRenderer_;
    Ref<UILabel> nameLabel_;
};

class BackupMessageRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const Backup& backup) const;
    Event<> Selected;

private:
    Ref<Node> pendingPivot_, appliedPivot_, dismissedPivot_;
    Ref<UILabel> dateLabel_;
};
}  // namespace support
