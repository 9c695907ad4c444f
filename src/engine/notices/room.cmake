# The program that waits while the game is closed is made of this room alone.
game_module(PACKAGES dbus-1)
