// Components on and below a thing that want to know when a scene hangs it onto something else.
#pragma once

class Node;

struct IMoveableParentListener {
    virtual ~IMoveableParentListener() = default;
    virtual void Reparented(Node& parent) = 0;
    virtual void Unparented() = 0;
};
