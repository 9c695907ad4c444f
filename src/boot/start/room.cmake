# The program is made of all rooms, so none has to be named for it.
set(others ${rooms})
list(REMOVE_ITEM others boot/start)
game_module(LINKS ${others} LIBRARIES service_library REGISTERS RegisterRooms)
