#include "NoticePermission.h"
#include "boot/di/Container.h"

void RegisterNotices(Container& c) {
    c.AddClass<NoticePermission>("NoticePermission").As<NoticePermission>();
}
