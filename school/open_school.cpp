#include "school/server/door.h"
#include "school/server/school.h"
#include <cstdio>
#include <cstdlib>

/// open_school [port [address [folder]]]: opens the small school until it is stopped. It is for children on this
/// machine, unless it is told this machine's address in the classroom's network. The folder is for what it keeps of
/// them.
int main(int count, char** arguments)
{
    const int port = count > 1 ? atoi(arguments[1]) : 8085;
    school::School school("school", count > 3 ? arguments[3] : "school/kept");
    school::Door door(school);
    if (!door.Open(port, count > 2 ? arguments[2] : "127.0.0.1")) {
        fprintf(stderr, "Port %d can't be had: is a school already open, or is that no address of this machine?\n",
                port);
        return 1;
    }
    printf("The school is open at %s (student codes to print are there, too)\n", school._address.c_str());
    fflush(stdout);
    door.Wait();
}
