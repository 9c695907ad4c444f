// Notifies components on or below a thing when a scene attaches it to something else.
#pragma once

class Node;

struct IMoveableParentListener {
    virtual ~IMoveableParentListener() = default;
    virtual void Reparented(Node& parent) = 0;
    virtual void Unparented() = 0;
};
