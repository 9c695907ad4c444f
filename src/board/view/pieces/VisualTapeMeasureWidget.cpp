#include "VisualTapeMeasureWidget.h"

#include "board/view/board/AddCopyOfTemplate.h"

#include <algorithm>

using enum RetractableBlockerDirection;

// ---------------------------------------------------------------- numbers
void NumbersSprite::Members(MemberList& m) {
    m("singleSprite", singleSprite_);
    m("doubleDigitSprite1", doubleDigitSprite1_);
    m("doubleDigitSprite2", doubleDigitSprite2_);
    m("digits", digits_);
}

void NumbersSprite::Set(int number) {
    number = std::clamp(number, 0, 99);
    const auto show = [this](const Ref<Sprite>& sprite, int digit, bool isShown) {
        if (!sprite) return;
        sprite->SetEnabled(isShown);
        if (std::size_t(digit) < digits_.size()) sprite->picture = digits_[std::size_t(digit)];
    };
    show(singleSprite_, number % 10, number < 10);
    show(doubleDigitSprite1_, number / 10, number >= 10);
    show(doubleDigitSprite2_, number % 10, number >= 10);
}

// ---------------------------------------------------------------- tape
void VisualTapeMeasureWidget::Members(MemberList& m) {
    m("startPivot", startPivot_);
    m("endPivot", endPivot_);
    m("middlePivot", middlePivot_);
    m("flipRotatePivot", flipRotatePivot_);
    m("numbersTemplate", numbersTemplate_);
}

void VisualTapeMeasureWidget::SetDirection(RetractableBlockerDirection direction) {
    if (std::exchange(direction_, direction) != direction) UpdateVisuals();
}

void VisualTapeMeasureWidget::SetLength(float length) {
    if (std::exchange(length_, length) != length) UpdateVisuals();
}

// In the template, the case is on the left and the tip on the right, as for the direction Left. For
// other directions, the tape is turned or mirrored.
void VisualTapeMeasureWidget::UpdateVisuals() {
    UpdateTape(length_ - 1);
    const float size = std::clamp(length_, 0.0f, 1.0f);
    startPivot_->scale = {size, size, size};
    const float angle = direction_ == Up ? -90.0f : direction_ == Down ? 90.0f : 0.0f;
    flipRotatePivot_->rotation = Quaternion::FromAngles({0, 0, angle});
    flipRotatePivot_->scale = {direction_ == Right ? -1.0f : 1.0f, 1, 1};
}

void VisualTapeMeasureWidget::UpdateTape(float extension) {
    endPivot_->SetActive(extension > 0);
    middlePivot_->SetActive(extension > 0);
    endPivot_->position.x = extension;

    // How much of the band is in the case, and as much is below the tip. In Pieces/tape, the band's
    // picture is this far to the right of its node.
    constexpr float hidden = 0.4f;
    Sprite& band = *middlePivot_->FindBelow<Sprite>(Search::All);
    if (defaultMiddleSize_ == Vector2()) defaultMiddleSize_ = band.size;
    band.size.x = (extension + 2 * hidden) * defaultMiddleSize_.x;
    middlePivot_->position.x = extension / 2 - hidden;

    while (float(numbersSprites_.size()) < extension + 1) {
        auto* const made = AddCopyOfTemplate<NumbersSprite>(numbersTemplate_, *flipRotatePivot_);
        if (!made) break;
        numbersSprites_.emplace_back(*made);
        made->Set(int(numbersSprites_.size()));
    }
    for (std::size_t i = 0; i < numbersSprites_.size(); ++i) {
        Node& number = numbersSprites_[i]->Owner();
        number.position.x = extension - float(i);
        number.scale.x = direction_ == Right ? -1 : 1;  // not mirrored with the tape
        number.SetActive(float(i) < extension);
    }
}
