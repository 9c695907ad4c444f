// A sticker that can be pulled off. It folds along a straight line that moves with the finger,
// falls back if it's released too early, and flies away once it has come loose. Positions are in
// units of the canvas, from the middle of the picture.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <memory>

class PictureFrame;
class SoundEffectTrigger;
class Texture;
class TextureImage;

class PeelSprite : public Component {
public:
    static void AddShaders();
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override;

    // The sticker fills this part of the picture. The rest of the picture is transparent.
    void Init(PictureFrame& frame, std::shared_ptr<const Texture> picture, const Rect& part,
              Colour backSideTint);
    void Reset();

    bool InputEnabled = true;
    bool IsDragging() const { return isDragging_; }
    bool DragFinished() const { return dragFinished_; }
    bool IsComplete() const { return isComplete_; }
    float PeelProgress() const;  // how far it's pulled off, from 0 to 1

private:
    void ReadInput();
    void Press(Vector2 pointer);
    void StartFold(Vector2 pointer);
    void FallBack();
    void UpdateFold();
    void CancelFold();
    void Detach();
    void FlyOff();
    void ShowFold(Vector2 along);
    void StopEffect();
    Rect FrontArea() const;
    Rect Back() const;  // box around the whole sticker, mirrored at the fold

    Ref<TextureImage> frontSprite_, backSprite_;
    Ref<TextureImage> shadowSprite_;  // shade of the fold, on the back
    Ref<TextureImage> dropSprite_;    // shade of the back, on what is below it
    Ref<SoundEffectTrigger> liftSound_, tearSound_;
    Vector2 dropShift_{14, -22};

    PictureFrame* frame_ = nullptr;
    Rect part_;
    Vector2 startDragPos_, currentPos_;  // the fold's anchor, and the point it goes through
    Vector2 foldNormal_;                 // away from the anchor; 0 while the sticker is flat
    Vector2 lastTouchPos_;
    Vector2 lastDragDir_;  // of the finger; later the sticker's velocity
    Vector2 dragLockDirection_;
    Vector2 flightOffset_;  // distance since it came loose
    float minDragDistance_ = 50;
    bool hasStartPos_ = false, isDragging_ = false, lastFrameTouchDown_ = false;
    bool dragFinished_ = false, isComplete_ = false;
};
