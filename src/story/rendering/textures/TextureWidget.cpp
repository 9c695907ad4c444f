#include "TextureWidget.h"

#include "engine/canvas/image.h"
#include "engine/node/node.h"

void TextureWidget::Members(MemberList& m) {
    m("image", image_);
    m("textureId", textureId_);
    m("loadingPivot", loadingPivot_);
}

void TextureWidget::OnEnabled() {
    ComponentLifecycleBroadcaster::OnEnabled();
    ShowPivot();
}

void TextureWidget::SetTextureId(std::string textureId) {
    textureId_ = std::move(textureId);
    TextureIdChanged.Raise(*this);
}

void TextureWidget::SetIsLoaded(bool isLoaded) {
    isLoaded_ = isLoaded;
    IsLoadedChanged.Raise(*this);
    ShowPivot();
}

void TextureWidget::ShowPivot() {
    if (loadingPivot_) loadingPivot_->SetActive(!isLoaded_);
}
