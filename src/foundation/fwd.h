// Forward declarations of common foundation classes, for interface headers that need no more.
#pragma once

class Connection;
class Fiber;
class Json;
class MemberList;
class Routine;
template <class... Arguments> class Event;
template <class T> class EnumeratorResult;
