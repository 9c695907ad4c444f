# Makes the build fail if a source includes a header of a room that its own room doesn't depend on,
# see docs/map.md.
get_property(links GLOBAL PROPERTY game_rooms)
list(JOIN links "\n" links)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/rooms.txt CONTENT "@links@\n" @ONLY)
file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/*.h src/*.cpp)

add_library(tools_rooms STATIC tools/rooms/RoomOrder.cpp)
target_include_directories(tools_rooms PUBLIC ${CMAKE_SOURCE_DIR})
add_executable(rooms tools/rooms/main.cpp)
target_link_libraries(rooms PRIVATE tools_rooms)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/rooms.seen
                   COMMAND rooms ${CMAKE_SOURCE_DIR}/src ${CMAKE_BINARY_DIR}/rooms.txt
                   COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/rooms.seen
                   DEPENDS rooms ${CMAKE_BINARY_DIR}/rooms.txt ${sources} COMMENT "Checking includes between rooms" VERBATIM)
add_custom_target(order_of_rooms ALL DEPENDS ${CMAKE_BINARY_DIR}/rooms.seen)
add_dependencies(game order_of_rooms)
add_dependencies(tests order_of_rooms)

game_tests(tools/rooms tools/rooms)
