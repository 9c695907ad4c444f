# All rooms of the program. Each says in its own folder what it stands on, see cmake/modules.cmake.
file(GLOB_RECURSE rooms CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/room.cmake)
foreach(room ${rooms})
    include(${room})
endforeach()

# The program is made of all rooms, so none has to be named for it.
get_property(others GLOBAL PROPERTY all_modules)
list(REMOVE_ITEM others boot_start)
target_link_libraries(boot_start PUBLIC ${others})

# what belongs to no single room
game_tests(content board/game boot/start)

game_benchmarks()
# Clang refuses this library's header in newer forms of C++.
set_source_files_properties(bench/foundation/records_rapidjson.cpp PROPERTIES COMPILE_OPTIONS "-std=c++17;-fdelayed-template-parsing")
