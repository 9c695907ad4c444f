// Named positions that scenes set and move, for people to look at. They stay after the scene.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/vector.h"

class FocalPoint {
public:
    explicit FocalPoint(std::string id);
    ~FocalPoint();
    void Set(Vector3 worldPos);

    const std::string Id;
    Vector3 WorldPos() const { return worldPos_; }
    Node* Transform() const { return transform_.Get(); }  // an empty node at this position

private:
    Vector3 worldPos_;
    Ref<Node> transform_;
};

struct IFocalPointRegistry {
    virtual ~IFocalPointRegistry() = default;
    virtual void SetFocalPoint(const std::string& id, Vector3 pos) = 0;  // creates it if needed
    virtual FocalPoint* TryGetFocalPoint(std::string_view id) = 0;
    virtual std::vector<FocalPoint*> IterateFocalPoints() const = 0;
};
