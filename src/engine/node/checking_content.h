// Content is being checked, not used. Members may then tell faults that a player needn't suffer
// from: at any other time a fault makes its whole file unusable.
#pragma once

inline bool isCheckingContent = false;
