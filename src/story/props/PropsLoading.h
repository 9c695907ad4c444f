// How many pieces of furniture are being loaded. Code that loads furniture must count it here,
// because a place is only shown when this is 0.
#pragma once

struct PropsLoading {
    static inline int NumPropsLoading = 0;
};
