#include "NoteView.h"

#include "NoteData.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/texture.h"
#include "engine/node/rectangle.h"
#include "story/episodes/view/EpisodeTextures.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/languages/L.h"

void NoteView::Members(MemberList& m) {
    m("text", text_);
    m("signOffText", signOffText_);
    m("signatureTextureWidget", signatureTextureWidget_);
    m("signatureLayoutElement", signatureLayoutElement_);
    m("characterTextureWidget", characterTextureWidget_);
    m("rewardGameItemWidget", rewardGameItemWidget_);
    m("rewardAmountText", rewardAmountText_);
    m("taken", taken_, "Hidden when the present is collected");
}

void NoteView::Actions(ActionList& a) {
    a("CollectPressed", [this] { CollectPressed(); });
}

void NoteView::CollectPressed() {
    if (std::exchange(isCollected_, true)) return;
    for (const Ref<Node>& one : taken_) one->SetActive(false);
    Collect.Raise();
}

void NoteView::Initialize(const NoteData& note, const GameItemAmount& reward) {
    text_->Set(L::Get(note.text));
    signOffText_->Set(L::Get(note.signOffText));
    signatureLoaded_ = signatureTextureWidget_->IsLoadedChanged.Connect(
        [this](TextureWidget& signature) { FitSignature(signature); });
    signatureTextureWidget_->SetTextureId(
        EpisodeTextureDatabase::GetSignatureTexture(note.senderId));
    characterTextureWidget_->SetTextureId(
        EpisodeTextureDatabase::GetTabButtonTexture(note.senderId));
    rewardGameItemWidget_->SetItem(reward.id);
    rewardAmountText_->Set(std::to_string(reward.amount));
}

void NoteView::FitSignature(TextureWidget& signature) const {
    const auto& texture = signature.RawImage()->texture;
    if (!signature.IsLoaded() || !texture) return;
    Rectangle& place = signatureLayoutElement_->GetRectangle();
    const float height = place.Size().y;
    place.SetSize({height * float(texture->Width()) / float(texture->Height()), height});
}
