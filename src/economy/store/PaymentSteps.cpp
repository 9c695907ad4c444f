#include "PaymentSteps.h"

#include <cstdio>
#include <unistd.h>

void ReachPaymentStep(PaymentStep step) {
    if (crashAtPaymentStep != step) return;
    std::fflush(stdout);  // otherwise the last lines of output would be lost
    _exit(137);
}
