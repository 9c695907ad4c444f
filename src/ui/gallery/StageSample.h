// Shows a 3D template, as seen by its own camera.
#pragma once
#include "engine/canvas/graphic.h"
#include "engine/node/template_path.h"

class Camera;
class Target;

class StageSample : public Graphic {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnEndOfFrame() override;
    void OnDestroyed() override;

protected:
    void DrawContent(DrawList& list) override;

private:
    TemplatePath world_;
    bool withPeople_ = false;  // also shows the story's people, who are placed by command
    Ref<Node> scene_;
    Ref<Camera> camera_;
    std::shared_ptr<Target> picture_;
};
