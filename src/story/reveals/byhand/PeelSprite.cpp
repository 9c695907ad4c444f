#include "PeelSprite.h"

#include "PictureFrame.h"
#include "engine/canvas/image.h"
#include "engine/input/input.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"
#include "story/media/SoundEffectTrigger.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {
// In units of the canvas and seconds.
constexpr float minFlySpeed = 300, flyGravity = 2000, flySideAcc = 5000, fallBackSpeed = 2000;
constexpr float maxFlightDistance = 1.5f;  // from the picture's lower left corner, in picture sizes

Vector2 Normalised(Vector2 v) {
    const float length = Length(v);
    return length > 1e-5f ? v / length : Vector2();
}

float HalfOfLongerSide(const Rect& rect) { return std::max(rect.width, rect.height) / 2; }

Vector2 Mirrored(Vector2 place, Vector2 fold, Vector2 normal) {
    return place - normal * (2 * Dot(place - fold, normal));
}

// The fold as a line on the texture, whose v grows downwards. The normal's side of it is visible.
Vector3 LineOnTexture(Vector2 fold, Vector2 normal, Vector2 size) {
    return {normal.x * size.x, -normal.y * size.y,
            (normal.y * size.y - normal.x * size.x) / 2 - Dot(fold, normal)};
}

// Each image has a material of its own, otherwise all stickers would fold.
void SetFoldLine(TextureImage& image, Vector3 line) { image.material->Set("line", line); }
}  // namespace

// The shade is darkest at the fold itself.
void PeelSprite::AddShaders() {
    AddShader("FoldShade", R"(
uniform vec3 line;
vec4 Shade(vec4 c) {
    const float width = 110;
    float away = dot(line, vec3(uv.xy, 1));
    return vec4(0, 0, 0, c.a * step(0, away) * (1 - smoothstep(0, width, away)));
})");
}

void PeelSprite::Members(MemberList& m) {
    m("frontSprite", frontSprite_);
    m("backSprite", backSprite_);
    m("shadowSprite", shadowSprite_);
    m("dropSprite", dropSprite_);
    m("liftSound", liftSound_);
    m("tearSound", tearSound_);
}

void PeelSprite::OnCreated() {
    for (const auto& image : {frontSprite_, backSprite_, dropSprite_})
        image->material = std::make_shared<Material>("HalfPlane");
    shadowSprite_->material = std::make_shared<Material>("FoldShade");
    StopEffect();
}

void PeelSprite::Init(PictureFrame& frame, std::shared_ptr<const Texture> picture, const Rect& part,
                      Colour backSideTint) {
    InputEnabled = true;
    frame_ = &frame;
    part_ = part;
    for (const auto& image : {frontSprite_, backSprite_, shadowSprite_, dropSprite_})
        image->texture = picture;
    backSprite_->colour = backSideTint;
    Reset();
}

void PeelSprite::Reset() {
    isComplete_ = hasStartPos_ = isDragging_ = dragFinished_ = false;
    flightOffset_ = {};
    frontSprite_->Owner().SetActive(true);
    StopEffect();
    minDragDistance_ = 0.25f * HalfOfLongerSide(FrontArea());
}

void PeelSprite::OnUpdate() {
    if (!frame_ || isComplete_) return;
    if (dragFinished_) return FlyOff();
    if (InputEnabled) ReadInput();
    if (isDragging_) UpdateFold();
}

// ---------------------------------------------------------------- where it is
Rect PeelSprite::FrontArea() const {
    const Vector2 size = frame_ ? frame_->Size() : Vector2();
    const Vector2 low = (part_.Low() - Vector2{0.5f, 0.5f}) * size;
    return {low.x, low.y, part_.width * size.x, part_.height * size.y};
}

Rect PeelSprite::Back() const {
    const Rect front = FrontArea();
    Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const Vector2 corner : {front.Low(), front.High(), front.TopLeft(), front.BottomRight()}) {
        const Vector2 there = Mirrored(corner, currentPos_, foldNormal_);
        low = {std::min(low.x, there.x), std::min(low.y, there.y)};
        high = {std::max(high.x, there.x), std::max(high.y, there.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

float PeelSprite::PeelProgress() const {
    if (dragFinished_) return 1;
    const float most = Length(FrontArea().Size()) / 2;
    return isDragging_ && most > 0 ? std::min(Length(currentPos_ - startDragPos_) / most, 1.0f) : 0;
}

// ---------------------------------------------------------------- the finger
void PeelSprite::ReadInput() {
    if (input[PointerButton::Left].held)
        Press(frame_->ScreenToLocal(input.pointer));
    else
        FallBack();
}

void PeelSprite::Press(Vector2 pointer) {
    if (!hasStartPos_) {
        if (FrontArea().Contains(pointer)) {
            startDragPos_ = currentPos_ = pointer;
            hasStartPos_ = true;
        }
    } else if (!isDragging_) {
        if (Length(pointer - startDragPos_) > minDragDistance_) StartFold(pointer);
    } else if (lastFrameTouchDown_) {
        const Vector2 move = pointer - lastTouchPos_;
        lastDragDir_ = Normalised(move);
        currentPos_ += move;
    } else if (!FrontArea().Contains(pointer) && !Back().Contains(pointer)) {
        return;
    }
    lastFrameTouchDown_ = true;
    lastTouchPos_ = pointer;
}

// The fold begins at the edge behind the finger.
void PeelSprite::StartFold(Vector2 pointer) {
    const Rect front = FrontArea();
    const Vector2 behind =
        pointer - Normalised(pointer - startDragPos_) * (1.5f * HalfOfLongerSide(front));
    startDragPos_ = {std::clamp(behind.x, front.x, front.High().x),
                     std::clamp(behind.y, front.y, front.High().y)};
    currentPos_ = startDragPos_;
    isDragging_ = true;
    dragLockDirection_ = Normalised(pointer - startDragPos_);
    if (liftSound_) liftSound_->Play();
}

void PeelSprite::FallBack() {
    if (isDragging_) {
        const Vector2 back = startDragPos_ - currentPos_;
        const float distance = Length(back), step = fallBackSpeed * frameClock.step;
        if (distance < step || distance < minDragDistance_)
            CancelFold();
        else
            currentPos_ += back * (step / distance);
    }
    lastFrameTouchDown_ = hasStartPos_ = false;
}

void PeelSprite::CancelFold() {
    hasStartPos_ = isDragging_ = false;
    StopEffect();
}

// ---------------------------------------------------------------- the fold
void PeelSprite::UpdateFold() {
    const float way = Dot(currentPos_ - startDragPos_, dragLockDirection_);
    if (way < 0 || (way <= 0.01f && !lastFrameTouchDown_)) return CancelFold();
    foldNormal_ = way > 1e-5f ? dragLockDirection_ : Vector2();
    if (way <= 0.01f) return StopEffect();
    ShowFold({});
    const Rect back = Back();
    if (way > Length(back.Size()) / 2 || !back.Intersects(FrontArea())) Detach();
}

// The back is a mirror image of the front, turned to where the normal points.
void PeelSprite::ShowFold(Vector2 shift) {
    const Vector2 size = frame_->Size();
    const Vector3 front = LineOnTexture(currentPos_, foldNormal_, size);
    SetFoldLine(*frontSprite_, front);
    const float turn =
        2 * std::atan2(foldNormal_.y, foldNormal_.x) * 180 / std::numbers::pi_v<float>;
    const Vector2 place = Mirrored({}, currentPos_, foldNormal_) + shift;
    for (const auto& image : {dropSprite_, backSprite_, shadowSprite_}) {
        Node& node = image->Owner();
        node.SetActive(true);
        node.scale = {-1, 1, 1};
        node.rotation = Quaternion::FromAngles({0, 0, turn});
        node.position = place;
        SetFoldLine(*image, dragFinished_ ? Vector3{0, 0, 1} : -front);
    }
    dropSprite_->Owner().position += dropShift_;
}

void PeelSprite::StopEffect() {
    for (const auto& image : {dropSprite_, backSprite_, shadowSprite_})
        image->Owner().SetActive(false);
    SetFoldLine(*frontSprite_, {0, 0, 1});  // shows all of it
    foldNormal_ = {};
}

void PeelSprite::Detach() {
    dragFinished_ = true;
    frontSprite_->Owner().SetActive(false);
    if (tearSound_) tearSound_->Play();
    ShowFold({});
    shadowSprite_->Owner().SetActive(false);
}

void PeelSprite::FlyOff() {
    const float speed = Length(lastDragDir_);
    if (speed > 0 && speed < minFlySpeed) lastDragDir_ = lastDragDir_ * (minFlySpeed / speed);
    const float step = frameClock.step;
    flightOffset_ += lastDragDir_ * step;
    lastDragDir_.y -= flyGravity * step;
    lastDragDir_.x += (lastDragDir_.x > 0 ? flySideAcc : -flySideAcc) * step;
    ShowFold(flightOffset_);
    shadowSprite_->Owner().SetActive(false);

    const Vector2 size = frame_->Size(), middle = Back().Middle() + flightOffset_;
    if (Length(Vector2{middle.x / size.x + 0.5f, middle.y / size.y + 0.5f}) <= maxFlightDistance)
        return;
    isComplete_ = true;
    Owner().SetActive(false);
}
