# All rooms of the program. Each says in its own folder what it stands on, see cmake/modules.cmake. There it also finds
# the list of them, as in "board/power".
file(GLOB_RECURSE rooms CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_CURRENT_LIST_DIR}/room.cmake)
list(TRANSFORM rooms REPLACE "/room\\.cmake$" "")
foreach(room ${rooms})
    include(${CMAKE_CURRENT_LIST_DIR}/${room}/room.cmake)
endforeach()

# what belongs to no single room
game_tests(content board/game boot/start)

game_benchmarks()
# Clang refuses this library's header in newer forms of C++.
set_source_files_properties(bench/foundation/records_rapidjson.cpp PROPERTIES COMPILE_OPTIONS "-std=c++17;-fdelayed-template-parsing")
