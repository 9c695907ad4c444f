// The base of widgets to which a game may add behaviour of its own: a component beside them that
// has their extension's interface.
#pragma once
#include "engine/node/node.h"

template <class T> class ExtensibleVisual : public Component {
public:
    T* Extension() const { return Owner().template Find<T>(); }  // or null
};
