// Sends the pictures of special offers, such as "service:/offers/parcel.png".
#include "engine/files/roots.h"
#include "service/Subject.h"

void AddOffers(Subject& subject) { subject.ShareFolder("/offers", fileRoots.content + "/offers"); }
