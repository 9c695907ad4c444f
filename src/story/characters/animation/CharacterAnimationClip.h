// A clip in a compact format: each path and property name is stored only once, and keys have no
// tangents.
#pragma once
#include "foundation/values/curve.h"

#include <map>
#include <string>

class CharacterAnimationClip {
public:
    struct BoundCurve {
        // Path of a node below the person, and one of its properties.
        std::string path, propertyName;
        Curve curve;
    };
    struct AnimationClip {
        std::string name;
        std::vector<BoundCurve> curves;
    };

    std::string ClipName;

    void AddCurve(const BoundCurve& curve);
    AnimationClip UnpackAnimationClip() const;
    void Members(MemberList& m);
    void OnMembersRead();

private:
    struct CustomKeyframe {
        float time = 0, value = 0;
        void Members(MemberList& m);
    };
    struct CustomAnimationCurve {
        int path = 0, propertyName = 0;  // indices in the lists below
        std::vector<CustomKeyframe> keyframes;
        void Members(MemberList& m);
    };
    std::vector<CustomAnimationCurve> animationCurves_;
    std::vector<std::string> paths_, propertyNames_;
};
