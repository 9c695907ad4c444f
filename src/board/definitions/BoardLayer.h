// The five layers of a cell, from the floor up. Views draw each layer 10 in front of the last, see
// VisualBoard::GetDepth, but the effects in content/GameBoard have fixed depths. So if you insert a
// layer, the pieces above it may cover their effects.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(BoardLayer, Bottom, Main, Attachments, Top, Triggers)

inline constexpr int boardLayerCount = 5;

inline constexpr BoardLayer layersBottomToTop[] = {BoardLayer::Bottom, BoardLayer::Main,
                                                   BoardLayer::Attachments, BoardLayer::Top,
                                                   BoardLayer::Triggers};

inline constexpr BoardLayer layersTopToBottom[] = {BoardLayer::Triggers, BoardLayer::Top,
                                                   BoardLayer::Attachments, BoardLayer::Main,
                                                   BoardLayer::Bottom};
