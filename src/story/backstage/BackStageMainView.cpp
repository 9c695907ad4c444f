/*
 * Builds the backstage screen and turns taps into events. Each person gets a button and an
 * invisible partner, an area that follows the figure in the scene and forwards its taps to that
 * button. The button raises OnPress, and the view passes it on as CharacterSelected together with
 * the character. On every update the areas are placed anew through the camera, and the grid
 * chooses its columns. The view's two animations fade a list of graphics, while the buttons are
 * switched on and off at once.
 */
#include "BackStageMainView.h"

#include "engine/canvas/graphic.h"
#include "engine/canvas/text.h"
#include "engine/node/layout.h"
#include "engine/node/layout_groups.h"
#include "foundation/fibers/fiber_animation.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/CharacterBones.h"
#include "story/characters/model/Character.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

static constexpr float fadeSeconds = 0.1f;

// ---------------------------------------------------------------- one person's button
void BackStagePresenterButton::Members(MemberList& m) {
    m("label", label_);
    m("labelDisabled", labelDisabled_);
    m("lockedReasonText", lockedReasonText_);
    m("lockedToolTip", lockedToolTip_);
    m("disabledOverlay", disabledOverlay_);
}

void BackStagePresenterButton::Actions(ActionList& a) {
    a("OnClick", [this] { OnClick(); });
}

// The name serves as a language key. It is kept untranslated because GetCharacterLockedMessage
// takes the key as well.
void BackStagePresenterButton::Init(std::string characterName, const BackStageLockStatus& status) {
    characterName_ = std::move(characterName);
    status_ = status;
    const std::string name = L::Get(characterName_);
    label_->Set(name);
    labelDisabled_->Set(name);
    // Otherwise, both names would be visible while the buttons fade in.
    label_->Owner().SetActive(status.IsOpen());
    disabledOverlay_->SetActive(!status.IsOpen());
}

// A locked person's button shows the reason and still raises OnPress, so that the listener can
// report the tap; the listener has to check the status itself.
void BackStagePresenterButton::OnClick() {
    if (!status_.IsOpen()) {
        lockedReasonText_->Set(
            BackStageLockedStrings::GetCharacterLockedMessage(characterName_, status_));
        lockedToolTip_->Show();
    }
    OnPress.Raise();
}

// ---------------------------------------------------------------- the area over a person
void BackStagePersonArea::Actions(ActionList& a) {
    a("OnClick", [this] { button_->OnClick(); });
}

void BackStagePersonArea::Init(Node& person, ILocationCamera& camera,
                               BackStagePresenterButton& button) {
    // The button must already have its final name here: a button "Anna" gives an area
    // "AnnaInPerson".
    Owner().name = button.Owner().name + "InPerson";
    feet_ = person;
    // The search may find no such bone. The area then keeps the place that its template gave it,
    // because OnUpdate returns early.
    head_ = CharacterBones(person).TryBoneSearch("code_Head");
    camera_ = &camera;
    button_ = button;
    // Places the area right away, so that it isn't in the wrong place until the first update.
    OnUpdate();
}

// Spans the area between two world points, turned into viewport points and used directly as
// anchors; this fits because the parent covers the screen. With the feet at (1, 0, 2) and the head
// at (1, 1.5, 2), the corners come from (0.7, 0, 2) and (1.3, 1.95, 2). The low corner stays left
// of the high one only while world x runs to the right on the screen.
void BackStagePersonArea::OnUpdate() {
    if (!feet_ || !head_) return;
    constexpr Vector3 beside{0.3f, 0, 0}, aboveNeck{0, 0.45f, 0};
    Placement place;
    place.anchorLow = Vector2(camera_->WorldToViewportPoint(feet_->WorldPosition() - beside));
    place.anchorHigh =
        Vector2(camera_->WorldToViewportPoint(head_->WorldPosition() + beside + aboveNeck));
    Owner().GetRectangle().Write(place);
}

// ---------------------------------------------------------------- the view
void BackStageMainView::Members(MemberList& m) {
    m("presenterButton", presenterButton_);
    m("presenterButtonsRoot", presenterButtonsRoot_);
    m("personArea", personArea_);
    m("personAreas", personAreas_, "Covers the screen, behind the buttons");
    m("presenterButtonsGrid", presenterButtonsGrid_);
    m("hideWhenNotFocused", hideWhenNotFocused_);
}

void BackStageMainView::Actions(ActionList& a) {
    a("InvokeBackButtonPressed", [this] { BackButtonPressed.Raise(); });
}

void BackStageMainView::AddPresenterButton(std::shared_ptr<Character> character,
                                           const BackStageLockStatus& status, Node& person,
                                           ILocationCamera& camera) {
    auto& button =
        Assets::Create<BackStagePresenterButton>(presenterButton_, *presenterButtonsRoot_);
    // Set before the area is created, which derives its own name from it.
    button.Owner().name = character->CharacterName();
    button.Owner().SetLayerRecursively(presenterButtonsRoot_->layer);
    button.Init(character->CharacterName(), status);
    Assets::Create<BackStagePersonArea>(personArea_, *personAreas_).Init(person, camera, button);
    // Adds exactly one connection per button, and ArrangeButtons uses their number as the number
    // of buttons. Keep other connections out of this list. The character is moved into the
    // handler, so this has to stay the last use of it.
    connections_.push_back(button.OnPress.Connect(
        [this, character = std::move(character)] { CharacterSelected.Raise(character); }));
}

// A row of n cells has n - 1 gaps. Adding one spacing to the width as well allows counting n full
// steps. With cells of 200, a spacing of 20 and a width of 1100, the room is 1120: five buttons
// need 1100 and stay in one row, six need 1320 and go into rows of three. A row that fits exactly
// counts as too wide.
void BackStageMainView::ArrangeButtons() const {
    const int count = int(connections_.size()), beside = 3;
    const float spacing = presenterButtonsGrid_->Spacing();
    const float room = Layout::Size(*presenterButtonsRoot_, 0) + spacing;
    const bool fit = float(count) * (presenterButtonsGrid_->CellSize().x + spacing) < room;
    // One or two buttons that fit still get a grid of three columns.
    presenterButtonsGrid_->SetColumns(fit ? std::max(count, beside) : beside);
}

// Reads the colours only once. After a fade out their alpha is 0, and caching them again would
// leave the graphics invisible for good.
void BackStageMainView::CacheColors() {
    if (!defaultColors_.empty()) return;
    for (const Ref<Graphic>& graphic : hideWhenNotFocused_)
        defaultColors_.push_back(graphic->colour);
}

// Needs CacheColors first, since both lists are read with the same index. It scales the cached
// alpha and not the current one, so steps don't add up: 0.8 at half the fade is 0.4.
void BackStageMainView::SetGraphicsAlpha(float alpha) const {
    for (std::size_t i = 0; i < hideWhenNotFocused_.size(); ++i)
        if (hideWhenNotFocused_[i]) hideWhenNotFocused_[i]->colour.a = defaultColors_[i].a * alpha;
}

Routine BackStageMainView::AnimateIn() {
    CacheColors();
    presenterButtonsRoot_->SetActive(true);
    for (const Ref<Graphic>& graphic : hideWhenNotFocused_) graphic->SetEnabled(true);
    co_yield FiberAnimation::Animate(fadeSeconds, [this](float t) { SetGraphicsAlpha(t); });
}

// The buttons vanish at once and only the graphics fade. These are disabled after the fade,
// because otherwise nobody would see it.
Routine BackStageMainView::AnimateOut() {
    presenterButtonsRoot_->SetActive(false);
    CacheColors();
    co_yield FiberAnimation::Animate(fadeSeconds, [this](float t) { SetGraphicsAlpha(1 - t); });
    for (const Ref<Graphic>& graphic : hideWhenNotFocused_) graphic->SetEnabled(false);
}

// ---------------------------------------------------------------- why somebody is locked
void BackStageLockedCharacterView::Members(MemberList& m) {
    m("lockMessage", lockMessage_);
    m("title", title_);
}

void BackStageLockedCharacterView::Actions(ActionList& a) {
    a("RequestClose", [this] { OnClose.Raise(); });
}

// The title shows the translated name, while the message function gets the key itself.
void BackStageLockedCharacterView::Init(const Character& character,
                                        const BackStageLockStatus& status) const {
    title_->Set(L::Get(character.CharacterName()));
    lockMessage_->Set(
        BackStageLockedStrings::GetCharacterLockedMessage(character.CharacterName(), status));
}
