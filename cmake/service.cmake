# The service, which stands in for the world outside the game. It's a library that the game starts,
# and also a program of its own. Each file in service/subjects has a function with its name, such as
# "void AddDevices(Subject& subject)". All of them are called, without being listed anywhere.
pkg_check_modules(libmicrohttpd REQUIRED IMPORTED_TARGET GLOBAL libmicrohttpd)
pkg_check_modules(sqlite3 REQUIRED IMPORTED_TARGET GLOBAL sqlite3)

file(GLOB subjects CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/service/subjects/*.cpp)
set(declarations "")
set(names "")
foreach(subject ${subjects})
    get_filename_component(name ${subject} NAME_WE)
    string(APPEND declarations "void Add${name}(Subject&);\n")
    string(APPEND names "Add${name}, ")
endforeach()
set(all_subjects ${CMAKE_BINARY_DIR}/registrations/AllSubjects.cpp)
file(CONFIGURE OUTPUT ${all_subjects} @ONLY CONTENT
"// Written by cmake/service.cmake
#include \"service/Service.h\"

@declarations@
std::vector<Service::AddSubject> Service::AllSubjects() { return {@names@}; }
")

# The web server on its own, for tests of code that sends requests.
add_library(service_web STATIC service/WebServer.cpp)
target_include_directories(service_web PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(service_web PUBLIC foundation_files PRIVATE PkgConfig::libmicrohttpd)

# The made-up players on their own, for the sample lists in the gallery.
add_library(service_people STATIC service/People.cpp)
target_include_directories(service_people PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(service_people PUBLIC cloud_names engine_files foundation_files foundation_random foundation_records)

# The build fails if the calendar of live features can't be read.
add_library(service_calendar STATIC service/CalendarFile.cpp)
target_include_directories(service_calendar PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(service_calendar PUBLIC foundation_records foundation_time PRIVATE foundation_files)
add_executable(calendar tools/calendar/main.cpp)
target_link_libraries(calendar PRIVATE service_calendar)
file(GLOB_RECURSE calendars CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Service/Calendar/*.json)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/calendar.seen
                   COMMAND calendar ${CMAKE_SOURCE_DIR}/content/Service/Calendar
                   COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/calendar.seen
                   DEPENDS calendar ${calendars} COMMENT "Checking the calendar" VERBATIM)
add_custom_target(read_calendar ALL DEPENDS ${CMAKE_BINARY_DIR}/calendar.seen)

file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/service/*.cpp)
list(REMOVE_ITEM sources ${CMAKE_SOURCE_DIR}/service/main.cpp ${CMAKE_SOURCE_DIR}/service/WebServer.cpp
     ${CMAKE_SOURCE_DIR}/service/CalendarFile.cpp ${CMAKE_SOURCE_DIR}/service/People.cpp)
add_library(service_library STATIC ${sources} ${subjects} ${all_subjects})
# Subjects may use the records and rules of any room, so this links all of them except boot/start.
set(known ${rooms})
list(REMOVE_ITEM known boot/start)
list(TRANSFORM known REPLACE "/" "_")
target_link_libraries(service_library PUBLIC service_web service_calendar service_people ${known} PRIVATE PkgConfig::sqlite3)
game_tests(service service/library)

add_executable(service service/main.cpp)
add_dependencies(service game)
add_test(NAME service/program COMMAND ${CMAKE_SOURCE_DIR}/tests/service/program.sh $<TARGET_FILE:service>)
