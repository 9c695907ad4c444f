// How many pieces of furniture are being loaded right now. Whoever loads one counts it: a place is
// only shown when all of them are there.
#pragma once

struct PropsLoading {
    static inline int NumPropsLoading = 0;
};
