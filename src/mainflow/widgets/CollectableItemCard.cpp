/*
 * Fills a card with one item and poses its animated figure. Initialize sets the icon, the pictures
 * and the texture, then shows the front. Still poses and movements alike go through PlayAnimation,
 * while OnEndOfFrame passes the scale of a figure's part on to a separate node. The widgets listed
 * in Members must be set before Initialize, which uses them unchecked.
 */
#include "CollectableItemCard.h"

#include "engine/draw/picture.h"
#include "foundation/collections/contains.h"
#include "story/customization/RarityIcon.h"
#include "story/rendering/textures/TextureWidget.h"

void CategoryTexture::Members(MemberList& m) {
    m("categories", categories);
    m("texture", texture);
}

void CollectableItemCard::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation_);
    m("front", front_);
    m("rarityIcon", rarityIcon_);
    m("textureWidget", textureWidget_);
    m("categoryImage", categoryImage_);
    m("categorySprites", categorySprites_);
}

void CollectableItemCard::OnEndOfFrame() {
    // Without a front node or a part of that name, the scale stays as it was.
    const PartPose* const pose = front_ ? skeletonAnimation_->FindPart("front") : nullptr;
    if (pose) front_->scale = {pose->scale.x, pose->scale.y, 1};
}

void CollectableItemCard::Initialize(const PresentableCollectableItem& item) {
    // Both pointers may be null, which hides the rarity icon or the category image. The
    // collectableItem used below must be set.
    const auto* const customization = item.customizationItem;
    const auto* const data = item.stashCollectionItemData;
    rarityIcon_->Owner().SetActive(customization);
    if (customization) rarityIcon_->UpdateUI(customization->rarity);
    categoryImage_->picture = data ? GetCategorySprite(data->category) : nullptr;
    // A category without an entry gives no picture either, so the image is disabled then too.
    categoryImage_->SetEnabled(categoryImage_->picture);
    textureWidget_->SetTextureId(item.collectableItem->GetGameItemId().item);
    ShowFront();
}

const Picture* CollectableItemCard::GetCategorySprite(std::string_view category) const {
    for (const CategoryTexture& entry : categorySprites_)
        if (Contains(entry.categories, category)) return entry.texture;
    return nullptr;
}

void CollectableItemCard::PlayAnimation(std::string_view animationName, float timeScale,
                                        From from) {
    skeletonAnimation_->speed = timeScale;
    const auto entry = skeletonAnimation_->Play(0, animationName, Loop::No);
    // A clip that runs backwards has to begin at its end, since there is nothing before time 0.
    entry->SetTime(from == From::End ? entry->Length() : 0);
    // Advances by no time, so the clip stays at the point just set.
    skeletonAnimation_->Advance(0);
}
