#include "PaymentSteps.h"

#include <cstdio>
#include <unistd.h>

void ReachPaymentStep(PaymentStep step) {
    if (paymentsDieAt != step) return;
    std::fflush(stdout);  // whoever gave the command sees what came before
    _exit(137);
}
