// The pages that the settings lead to.
#include "engine/files/roots.h"
#include "service/Subject.h"

void AddLegalPages(Subject& subject) {
    subject.ShareFolder("/legal", fileRoots.content + "/Pages");
}
