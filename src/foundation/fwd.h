// Forward declarations of the foundation's classes, for interface headers that need no more.
#pragma once

class Connection;
class Fiber;
class Json;
class MemberList;
class Routine;
template <class... Arguments> class Event;
template <class T> class EnumeratorResult;
