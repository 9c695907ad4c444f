// Gives a node of a place the id that scenes use for it.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"

struct IObjectId {
    virtual ~IObjectId() = default;
    virtual const std::string& Id() const = 0;
    virtual void SetId(std::string id) = 0;
};

class GameObjectId final : public Component, public IObjectId {
public:
    void Members(MemberList& m) override { m("id", id_); }
    const std::string& Id() const override { return id_; }
    void SetId(std::string id) override { id_ = std::move(id); }

private:
    std::string id_;
};
