// The function bodies of VisualBusyState. Include this only where you derive a class from it.
#pragma once
#include "VisualPiece.h"
#include "board/model/Piece.h"

template <class T> void VisualBusyState<T>::OnInitialized() {
    changed_ = GetPiece().Busyness().BusyStateChanged.Connect([this] {
        auto state = std::dynamic_pointer_cast<T>(GetPiece().Busyness().Get());
        if (!state) return;  // the animation continues to its end
        interpolator_.Clear();
        state_ = state;
        fiber_.Start(VisualizeBusyState(std::move(state)));
        fiber_.Step();
    });
}
