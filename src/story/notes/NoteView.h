// Shows a letter: its text, its signature and the present that came with it.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class GameItemWidget;
class Text;
class TextureWidget;
struct GameItemAmount;
struct NoteData;

class NoteView final : public GenericView {
public:
    static constexpr const char* path = "Notes/NoteView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "CollectPressed"
    bool AwaitsAnswer() const override { return !isCollected_; }

    void Initialize(const NoteData& note, const GameItemAmount& reward);
    Event<> Collect;

private:
    void CollectPressed();
    void FitSignature(TextureWidget& signature) const;

    Ref<Text> text_, signOffText_, rewardAmountText_;
    Ref<TextureWidget> signatureTextureWidget_, characterTextureWidget_;
    Ref<Node> signatureLayoutElement_;  // resized to the shape of the signature
    Ref<GameItemWidget> rewardGameItemWidget_;
    std::vector<Ref<Node>> taken_;
    Connection signatureLoaded_;
    bool isCollected_ = false;
};
