// The base class of widgets that can be extended: another component on the same node adds behaviour
// by implementing T.
#pragma once
#include "engine/node/node.h"

template <class T> class ExtensibleVisual : public Component {
public:
    T* Extension() const { return Owner().template Find<T>(); }  // or null
};
